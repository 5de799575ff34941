using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Tutorials;

namespace Quorvel.Ui;

/// <summary>
/// What the back key does: away with the newest popup, then with what has unfolded, then with the newest screen over a tab, else one step
/// back, else out of the game.
/// </summary>
sealed class BackButtonController(IUiService ui, IUiRegistry registry, IMessageHubService messageHub, ITutorialDataProvider tutorials)
    : IInitializable, ILateTickable, IDisposable
{
    static readonly UiLayerDefinition[] popupLayers = [UiLayers.Popups, UiLayers.PopupsForeground, UiLayers.Shops];
    static readonly UiLayerDefinition[] panelLayers = [UiLayers.Panels, UiLayers.CameraPanels];

    /// <summary>Over all layers of their kind, in the order in which they opened.</summary>
    readonly List<(IUiDefinition View, UiLayerDefinition Layer)> openPopups = [], openPanels = [];

    Action? navigationBackAction, fold;

    /// <summary>How many panels were open when a screen gave the back action, that screen included. Later ones lie over it, and go first.</summary>
    int panelsBeforeNavigation;

    public bool HasOpenPanel => openPanels.Count > 0;

    /// <summary>A battle asks questions in panels, too, and those want an answer.</summary>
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

    // One entry only: a popup that waited for this one has opened already.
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
        // An alert wants its answer, and hides whatever opened below it.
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
