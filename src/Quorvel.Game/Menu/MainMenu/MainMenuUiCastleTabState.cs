using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The only tab with a scene behind its UI.</summary>
sealed class MainMenuUiCastleTabState(
    MainMenuUiTabLoadingConfig tabs,
    MainMenuUiCastleTabLoadingConfig castleTab,
    ICastleInputController castleInput,
    CastleCamera castleCamera,
    IAssetLoader assets) : MainMenuTabState
{
    SceneObject? castle;

    /// <summary>The stage requested last.</summary>
    string? wantedStage;

    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.CastleTabPanel;
    protected override UiMessages.MainMenuTabType Tab => UiMessages.MainMenuTabType.Castle;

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

        // Of two changes in quick succession, the first may take longer to load.
        if (stage == wantedStage)
            MessageHubService.Publish(new PlayerMessages.OnKitchenStageChanged(stage));
    }

    protected override IEnumerator Unload()
    {
        MessageHubService.UnsubscribeAll(this);
        // Ignores a stage that is still loading; the next castle has it from the start.
        wantedStage = null;
        ClosePanels();
        uiService.OpenUi(UiViews.Catalogue.TabBackgroundPanel);
        castleCamera.Deactivate();

        // Deactivated goods, monsters and projectiles return to their pools in the next frame. Otherwise they would be released with the castle.
        castle!.SetActive(false);
        yield return null;
        assets.ReleaseAssetInstance(castle);
    }

    protected override void StateUnloadFinished() => castleInput.StopController();
}
