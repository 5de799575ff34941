using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Shows a value within a range. With a handle, the player can change it.</summary>
public class Slider : Selectable, IInitializeDrag, IDrag
{
    float min, max = 1, raw;
    RectTransform? fill, handle;

    [Authored] public float Min { get => min; set { min = value; Show(); } }
    [Authored] public float Max { get => max; set { max = value; Show(); } }

    /// <summary>Clamped when read, not when set: a file may contain the value before the range.</summary>
    [Authored] public float Value
    {
        get => max > min ? Math.Clamp(raw, min, max) : raw;
        set
        {
            float before = Value;
            raw = WholeNumbers ? MathF.Round(value) : value;
            if (Value == before) return;
            Show();
            if (IsCreated) OnValueChanged.Invoke(Value);
        }
    }

    [Authored] public bool WholeNumbers { get; set; }
    [Authored] public bool Vertical { get; set; }

    /// <summary>Stretched over the filled part. Inactive at 0, since rounded ends may make it longer than that part.</summary>
    [Authored] public RectTransform? Fill { get => fill; set { fill = value; Show(); } }

    /// <summary>Positioned at the end of the filled part.</summary>
    [Authored] public RectTransform? Handle { get => handle; set { handle = value; Show(); } }

    [Authored] public ActionList<float> OnValueChanged { get; private set; } = new();

    /// <summary>From 0 to 1. An empty range counts as full.</summary>
    public float NormalizedValue
    {
        get => max <= min ? 1 : (Value - min) / (max - min);
        set => Value = Maths.Lerp(min, max, value);
    }

    void Show()
    {
        float at = NormalizedValue;
        Vector2 end = Vertical ? new(1, at) : new(at, 1);
        if (fill.IsAlive())
        {
            fill!.AnchorMin = default;
            fill.AnchorMax = end;
            if (IsCreated) fill.Owner.SetActive(at > 0);
        }
        if (handle.IsAlive()) handle!.AnchorMin = handle.AnchorMax = Vertical ? new(0.5f, at) : new(at, 0.5f);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public void OnInitializeDrag(PointerEvent e) { }
    public virtual void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        // Without a handle, the slider is a progress bar that only shows its value.
        if (!handle.IsAlive() || !IsInteractable() || handle!.Parent is not RectTransform track) return;
        if (Canvas.Above(track) is not { } canvas || !canvas.TryGetWorldPoint(e.Position, out var world)) return;
        var (at, r) = (track.InverseTransformPoint(world), track.Rect);
        NormalizedValue = Vertical ? (at.Y - r.Y) / r.Height : (at.X - r.X) / r.Width;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }
}
