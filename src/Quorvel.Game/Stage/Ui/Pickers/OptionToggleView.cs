using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A switch whose knob slides to the other end.</summary>
public sealed class OptionToggleView : Component
{
    static readonly Vector2 off = new(0, 0.5f), on = new(1, 0.5f);

    [Authored] Image background = null!;
    [Authored] Image handler = null!;
    [Authored] Color activeColor = Color.White;
    [Authored] float switchTweenDuration = 0.15f;

    /// <summary>The toggle whose state is shown. If null, the state is set by code.</summary>
    [Authored] Toggle? toggle;

    Color? originalColor;
    bool? shown;

    public Action? OnClickCallback { get; set; }

    [AuthoredAction] public void Click() => OnClickCallback?.Invoke();

    // Polled, because views also set the toggle without notifying its listeners.
    protected override void OnUpdate(float dt)
    {
        if (toggle is not null && toggle.IsOn != shown)
            SetOn(toggle.IsOn);
    }

    public void SetOn(bool isOn)
    {
        var isFirst = shown is null;
        shown = isOn;
        originalColor ??= background.Color;
        background.Color = isOn ? activeColor : originalColor.Value;
        var knob = handler.Rect;
        Tween.Kill(knob, complete: true);
        // Anchor the knob to the other end without moving it, then let it glide there.
        var position = knob.Position;
        knob.AnchorMin = knob.AnchorMax = isOn ? on : off;
        if (isFirst)
            return;
        knob.Position = position;
        knob.TweenAnchored(Vector2.Zero, switchTweenDuration).Unscaled();
    }

    public void SetActive(bool active, float transparency)
    {
        background.Color = background.Color.WithAlpha(active ? 1 : transparency);
        handler.Color = handler.Color.WithAlpha(active ? 1 : transparency);
    }
}
