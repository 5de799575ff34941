using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>A button of the panel, with separate actions for tapping and holding it.</summary>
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

    /// <summary>Null hides the lamp.</summary>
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
