using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The only tab with a world behind it.</summary>
sealed class MainMenuUiCastleTabState(
    MainMenuUiTabLoadingConfig tabs,
    MainMenuUiCastleTabLoadingConfig castleTab,
    ICastleInputController castleInput,
    CastleCamera castleCamera,
    IAssetLoader assets) : MainMenuTabState
{
    SceneObject? castle;

    /// <summary>The last one that was asked for.</summary>
    string? wantedStage;

    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.CastleTabPanel;

    protected override IEnumerator LoadTab()
    {
        yield return CoroutineHelper.RunInParallel(CoroutineService, [.. tabs.GetMainLoadRoutines(), .. castleTab.GetMainLoadRoutines()]);
    }

    protected override void StateLoadingFinished()
    {
        castleInput.StartController();
        castleCamera.Activate();
        castle = assets.GetAssetInstance<SceneObject>("Castle");
        uiService.CloseUi(UiViews.Catalogue.TabBackgroundPanel);
        base.StateLoadingFinished();
        MessageHubService.Publish(new CastleMessages.CastleTurnedVisibleMessage());
        MessageHubService.Subscribe<PlayerMessages.ChangeKitchenStage>(message => CoroutineService.StartCoroutine(ChangeStage(message.KitchenStage)), this);
        MessageHubService.Subscribe<ApplicationMessages.MemoryReductionRequestedMessage>(
            _ => CoroutineService.StartCoroutine(castleTab.KeepWhileOthersAreUnloaded()), this);
    }

    IEnumerator ChangeStage(string stage)
    {
        wantedStage = stage;
        yield return assets.LoadAssetsByLabel<SceneObject>(stage);

        // Of two changes in quick succession the first may take longer to load.
        if (stage == wantedStage)
            MessageHubService.Publish(new PlayerMessages.OnKitchenStageChanged(stage));
    }

    protected override IEnumerator Unload()
    {
        MessageHubService.UnsubscribeAll(this);
        // What still loads comes too late for this castle; the next one stands in it from the start.
        wantedStage = null;
        ClosePanels();
        uiService.OpenUi(UiViews.Catalogue.TabBackgroundPanel);
        castleCamera.Deactivate();

        // Goods, pests and shots go back to their pool, which takes them in the next frame, and not down with the castle.
        castle!.SetActive(false);
        yield return null;
        assets.ReleaseAssetInstance(castle);
    }

    protected override void StateUnloadFinished() => castleInput.StopController();
}
