using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Tutorials;

namespace Quorvel.Ui;

/// <summary>
/// Handles the back key. It closes the newest popup, else folds what has unfolded, else closes the newest panel over a tab, else navigates back,
/// else offers to quit the game.
/// </summary>
sealed class BackButtonController(IUiService ui, IUiRegistry registry, IMessageHubService messageHub, ITutorialDataProvider tutorials)
    : IInitializable, ILateTickable, IDisposable
{
    static readonly UiLayerDefinition[] popupLayers = [UiLayers.Popups, UiLayers.PopupsForeground, UiLayers.Shops];
    static readonly UiLayerDefinition[] panelLayers = [UiLayers.Panels, UiLayers.CameraPanels];

    /// <summary>Across all layers of their kind, in opening order.</summary>
    readonly List<(IUiDefinition View, UiLayerDefinition Layer)> openPopups = [], openPanels = [];

    Action? navigationBackAction, fold;

    /// <summary>The number of open panels when the back action was set, including the panel that set it. Panels opened later lie in front of it and close first.</summary>
    int panelsBeforeNavigation;

    public bool HasOpenPanel => openPanels.Count > 0;

    /// <summary>False in battles, whose panels ask questions that have to be answered.</summary>
    bool IsOverTab => registry.IsAnyUiOpenOnLayer(UiLayers.HudPanels);

    public void Initialize()
    {
        ui.UiOpened += OnUiOpened;
        ui.UiClosed += OnUiClosed;
        messageHub.Subscribe<UiMessages.UpdateNavigationBar>(OnUpdateNavigationBar, this);
        messageHub.Subscribe<UiMessages.FoldWithBackKey>(message => fold = message.Fold, this);
    }

    public void Dispose()
    {
        navigationBackAction = fold = null;
        openPopups.Clear();
        openPanels.Clear();
        ui.UiOpened -= OnUiOpened;
        ui.UiClosed -= OnUiClosed;
        messageHub.UnsubscribeAll(this);
    }

    void OnUpdateNavigationBar(UiMessages.UpdateNavigationBar message)
    {
        navigationBackAction = message.BackAction;
        panelsBeforeNavigation = message.BackAction is null ? 0 : openPanels.Count;
    }

    void OnUiOpened(IUiDefinition view, UiLayerDefinition layer)
    {
        if (popupLayers.Contains(layer)) openPopups.Add((view, layer));
        if (panelLayers.Contains(layer)) openPanels.Add((view, layer));
    }

    // Remove only one entry: if the same popup was queued again, it has already reopened.
    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        openPopups.Remove((view, layer));
        int place = openPanels.IndexOf((view, layer));
        if (place < 0) return;
        openPanels.RemoveAt(place);
        if (place < panelsBeforeNavigation) panelsBeforeNavigation--;
    }

    public void LateTick()
    {
        if (Input.BackPressed) GoBack();
    }

    void GoBack()
    {
        if (tutorials.IsTutorialRunning()) return;
        // Alerts have to be answered, and cover whatever opened below them.
        if (registry.IsAnyUiOpenOnLayer(UiLayers.AboveEverything)) return;
        if (openPopups is [.., var (view, layer)]) ui.StepBack(view, layer);
        else if (registry.IsAnyUiOpenOnLayer(UiLayers.Rewards)) return;
        else if (fold != null) fold();
        else if (openPanels.Count > panelsBeforeNavigation && IsOverTab) ui.StepBack(openPanels[^1].View, openPanels[^1].Layer);
        else if (navigationBackAction != null) navigationBackAction();
        else if (!HasOpenPanel) AskToQuit();
    }

    void AskToQuit() => messageHub.Publish(ConfirmationMessages.BeforeLoss(
        Loca.GetText(LocaKeys.Base.Generic.QuitAppTitle),
        Loca.GetText(LocaKeys.Base.Generic.QuitAppText),
        keep: Loca.GetText(LocaKeys.Base.Generic.QuitNo),
        lose: Loca.GetText(LocaKeys.Base.Generic.QuitYes),
        onLose: App.Quit));
}
