using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.StateCharts;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>One of the tabs. The view of the last one stays until this one is there: the player never sees a menu without a tab.</summary>
abstract class MainMenuTabState : UiStateChartState
{
    protected abstract AssetReferenceUiDefinition View { get; }

    protected abstract IEnumerator LoadTab();

    protected sealed override IEnumerator Load()
    {
        yield return LoadTab();

        // What opens may want to move the chart, which is in the middle of a step where all was there already.
        yield return null;
    }

    protected override void StateLoadingFinished()
    {
        uiService.OpenUi(View);
        uiService.CloseAllUiOnLayerExcept(UiLayers.HudPanels, [View]);
        uiService.OpenUi(UiViews.Catalogue.FloatingTextPanel);
        uiService.CloseAllUiOnLayer(UiLayers.Loading);
        MessageHubService.Publish(new UiAppLoadingMessages.DestroyAppLoadingScreen());
    }

    protected override IEnumerator Unload()
    {
        ClosePanels();
        yield break;
    }

    /// <summary>The purse leads into the shop from everywhere: what lies over this tab would cover that one.</summary>
    protected void ClosePanels() => uiService.CloseAllUiOnLayer(UiLayers.Panels);

    protected override void StateUnloadFinished() { }
}

/// <summary>Home. Arena ladder and season pass lie over it, and lead back here.</summary>
sealed class MainMenuUiBattleTabState(MainMenuUiTabLoadingConfig tabs, MainMenuUiBattleTabLoadingConfig battleTab, MainMenuStateFactory states)
    : MainMenuTabState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.BattleTabPanel;

    public override void SetupStateChart(IStateChartEditor editor)
    {
        base.SetupStateChart(editor);
        AddScreen<MainMenuUiArenaLadderState>("ArenaLadderState", MainMenuStateEvents.SwitchToArenaLadderStateEvent);
        AddScreen<MainMenuUiSeasonPassState>("SeasonPassState", MainMenuStateEvents.SwitchToSeasonPass);

        void AddScreen<T>(string name, IStateChartEvent opening) where T : UiStateChartState
        {
            var place = editor.State(name);
            var screen = StateChartHelper.AddState(states.Create<T>(), place.Nest());
            place.Nest().Initial().Transition().Target(screen);
            InternalInState!.Event(opening).Target(place);
            screen.Event(MainMenuStateEvents.SwitchToBattleTabStateEvent).Target(InternalInState);
        }
    }

    protected override IEnumerator LoadTab()
    {
        yield return tabs.Load();
        yield return battleTab.Load();
    }
}

/// <summary>The only tab with a world behind it.</summary>
sealed class MainMenuUiCastleTabState(
    MainMenuUiTabLoadingConfig tabs,
    MainMenuUiCastleTabLoadingConfig castleTab,
    ICastleInputController castleInput,
    CastleCamera castleCamera,
    IAssetLoader assets) : MainMenuTabState
{
    SceneObject? castle;

    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.CastleTabPanel;

    protected override IEnumerator LoadTab()
    {
        yield return CoroutineHelper.RunInParallel(CoroutineService, [tabs.Load(), castleTab.Load()]);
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
    }

    IEnumerator ChangeStage(string stage)
    {
        yield return assets.LoadAssetsByLabel<SceneObject>(stage);
        MessageHubService.Publish(new PlayerMessages.OnKitchenStageChanged(stage));
    }

    protected override IEnumerator Unload()
    {
        MessageHubService.UnsubscribeAll(this);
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

sealed class MainMenuUiShopTabState : MainMenuTabState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.ShopTabPanel;

    protected override IEnumerator LoadTab() => uiService.PreloadUi(View);

    protected override void StateLoadingFinished()
    {
        base.StateLoadingFinished();

        // A touch on the purse leads here too.
        MessageHubService.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Shop));
    }
}

sealed class MainMenuUiEventTabState(MainMenuUiTabLoadingConfig tabs, MainMenuUiEventsTabLoadingConfig eventsTab) : MainMenuTabState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.EventsTabPanel;

    protected override IEnumerator LoadTab()
    {
        yield return CoroutineHelper.RunInParallel(CoroutineService, [tabs.Load(), eventsTab.Load()]);
    }
}
