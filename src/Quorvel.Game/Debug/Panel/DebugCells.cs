using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>A button of the panel. Held for a while it does something else than tapped.</summary>
sealed class DebugButton : Button
{
    const float HoldSeconds = 0.5f;

    [Authored] Text label = null!;
    [Authored] Image face = null!;
    [Authored] Image? lamp;
    [Authored] Image? icon;

    float heldFor = -1;
    Action? tap, hold;

    internal void Show(string text, Color color, Action onTap, Action? onHold = null)
    {
        (label.Content, face.Color, tap, hold) = (text, color, onTap, onHold);
        label.Color = color == DebugPanelView.Chosen ? DebugPanelView.Off : DebugPanelView.Cream;
        ShowIcon(null);
        ShowLamp(null);
    }

    /// <summary>null: there is nothing to be on.</summary>
    internal void ShowLamp(bool? isOn)
    {
        if (lamp is null)
            return;
        lamp.Owner.SetActive(isOn is not null);
        lamp.Color = isOn == true ? DebugPanelView.On : DebugPanelView.Off;
    }

    internal void ShowIcon(Sprite? sprite)
    {
        if (icon is null)
            return;
        icon.Owner.SetActive(sprite is not null);
        icon.Sprite = sprite;
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        heldFor = 0;
    }

    public override void OnPointerExit(PointerEvent e)
    {
        base.OnPointerExit(e);
        heldFor = -1;
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (heldFor >= 0)
            tap?.Invoke();
        heldFor = -1;
    }

    protected override void OnUpdate(float dt)
    {
        if (heldFor < 0 || hold is null || (heldFor += Time.UnscaledDelta) < HoldSeconds)
            return;
        heldFor = -1;
        hold();
    }
}

/// <summary>A number, a text or a choice: its name, and the value between two buttons.</summary>
sealed class DebugField : Component
{
    [Authored] Text label = null!;
    [Authored] InputField input = null!;
    [Authored] DebugButton less = null!;
    [Authored] DebugButton more = null!;

    DebugValueEntry? entry;

    protected override void OnCreated()
    {
        // While it is typed: a tap on the next button finds it.
        input.OnValueChanged.Add(text => entry?.TrySet(text));
        input.OnSubmit.Add(text =>
        {
            if (entry is not null)
                DebugPanel.Instance.Set(entry, text);
        });
    }

    /// <summary>Something that can only be read.</summary>
    internal void Show(string name, string value) => Show(name, value, null);

    internal void Show(DebugValueEntry shown) => Show(shown.Name, shown.Text, shown);

    void Show(string name, string value, DebugValueEntry? shown)
    {
        (entry, label.Content) = (shown, name);
        if (!input.IsFocused)
            input.SetWithoutNotify(value);
        input.Interactable = shown is { IsReadOnly: false };
        foreach (var (button, text, direction) in (ReadOnlySpan<(DebugButton, string, int)>)[(less, "-", -1), (more, "+", 1)])
        {
            button.Owner.SetActive(shown is { HasSteps: true });
            if (shown is not null)
                button.Show(text, DebugPanelView.Plain, () => DebugPanel.Instance.Run(shown, () => shown.Step(direction)));
        }
    }
}
