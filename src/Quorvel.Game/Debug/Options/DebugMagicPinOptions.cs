using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.Debug;

/// <summary>Pins the entries that belong to the open screen.</summary>
[DebugCategory("Debug - Magic Pin")]
public sealed class DebugMagicPinOptions : DebugCustomOptions<DebugMagicPinOptions>
{
    const string Preference = "MAGIC_PIN";

    /// <summary>In seconds. Several changes within this time count as one.</summary>
    const float MagicPinUpdateDelay = 0.05f;

    readonly Dictionary<string, Action> pinActions = [];
    readonly List<IUiDefinition> openUis = [];
    IStateChartEvent? currentStateEvent;
    Routine? magicPinUpdateRoutine;
    bool pinEnabled;

    [DebugEntry("Enable Magic Pin")]
    public bool MagicPinEnabled
    {
        get => pinEnabled;
        set
        {
            pinEnabled = value;
            Prefs.Set(Preference, value ? 1 : 0);
            if (value)
                UpdatePins();
            else
                DebugCustomHandler.Instance.UnpinAll();
        }
    }

    public override bool OnLoaded()
    {
        pinEnabled = Prefs.GetInt(Preference) == 1;
        Get<IMessageHubService>().Subscribe<GameStateMessages.ChangeStateMessage>(OnStateChanged, this);
        var ui = Get<IUiService>();
        ui.UiOpened += OnUiOpened;
        ui.UiClosed += OnUiClosed;
        pinActions[UiViews.Catalogue.SettingsPanel.ToString()] = () => DebugCustomHandler.Instance.Pin(DebugAccountSessionOptions.Instance);
        return true;
    }

    /// <summary>The services are disposed with their listeners, so there is no need to unsubscribe.</summary>
    public override bool OnUnloaded()
    {
        pinActions.Clear();
        openUis.Clear();
        magicPinUpdateRoutine = null;
        return true;
    }

    void OnStateChanged(GameStateMessages.ChangeStateMessage message)
    {
        if (message.StateEvent == GameStateEvents.UnloadContext)
            return;
        currentStateEvent = message.StateEvent;
        UpdatePins();
    }

    void OnUiOpened(IUiDefinition view, UiLayerDefinition layer)
    {
        if (!pinActions.ContainsKey(view.ToString()!))
            return;
        openUis.Add(view);
        UpdatePins();
    }

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (openUis.Remove(view))
            UpdatePins();
    }

    void UpdatePins()
    {
        var routines = Get<ICoroutineService>();
        if (magicPinUpdateRoutine is not null)
            routines.StopCoroutine(magicPinUpdateRoutine);
        magicPinUpdateRoutine = pinEnabled ? routines.StartCoroutine(UpdatePinsSoon()) : null;
    }

    IEnumerator UpdatePinsSoon()
    {
        yield return Wait.Seconds(MagicPinUpdateDelay);
        DebugCustomHandler.Instance.UnpinAll();
        string? shown = openUis.Count > 0 ? openUis[^1].ToString() : currentStateEvent?.ToString();
        if (pinEnabled && shown is not null && pinActions.TryGetValue(shown, out var pin))
            pin();
    }
}
