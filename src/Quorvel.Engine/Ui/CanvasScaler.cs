using System.Numerics;

namespace Quorvel.Engine;

public enum ScaleMode { Constant, WithScreenSize }
public enum ScreenMatchMode { MatchWidthOrHeight, Expand, Shrink }

/// <summary>Scales a canvas so that its units match a reference resolution on every screen.</summary>
public class CanvasScaler : UiBehaviour
{
    Canvas? canvas;
    (ScaleMode, Vector2, ScreenMatchMode, float, float, float, Vector2) applied;

    [Authored] public ScaleMode ScaleMode { get; set; } = ScaleMode.WithScreenSize;

    /// <summary>Pixels per canvas unit in constant mode.</summary>
    [Authored] public float ScaleFactor { get; set; } = 1;

    [Authored] public Vector2 ReferenceResolution { get; set; } = new(1080, 1920);
    [Authored] public ScreenMatchMode MatchMode { get; set; }

    /// <summary>0 matches the width, 1 the height.</summary>
    [Authored] public float Match { get; set; }

    [Authored] public float ReferencePixelsPerUnit { get; set; } = 100;

    protected Canvas Canvas => canvas ??= Get<Canvas>() ?? throw new InvalidOperationException($"'{Owner.Path}' has a canvas scaler but no canvas.");

    /// <summary>The size in pixels that the reference resolution is fitted into.</summary>
    protected virtual Vector2 SourceSize => Canvas.RenderingSize;

    /// <summary>Sets the canvas's scale factor and its reference pixels per unit.</summary>
    protected virtual void Apply()
    {
        Canvas.ScaleFactor = ScaleMode == ScaleMode.Constant ? ScaleFactor : ScaleFor(SourceSize);
        Canvas.ReferencePixelsPerUnit = ReferencePixelsPerUnit;
    }

    float ScaleFor(Vector2 size)
    {
        var ratio = size / ReferenceResolution;
        return MatchMode switch
        {
            // Interpolates logarithms, so that twice the width and half the height cancel out.
            ScreenMatchMode.MatchWidthOrHeight => MathF.Pow(2, Maths.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), Match)),
            ScreenMatchMode.Expand => MathF.Min(ratio.X, ratio.Y),
            _ => MathF.Max(ratio.X, ratio.Y)
        };
    }

    void ApplyIfChanged()
    {
        var now = (ScaleMode, ReferenceResolution, MatchMode, Match, ScaleFactor, ReferencePixelsPerUnit, SourceSize);
        if (now == applied) return;
        applied = now;
        Apply();
    }

    protected internal override void OnEnabled()
    {
        applied = default;
        ApplyIfChanged();
    }

    protected internal override void OnLateUpdate(float dt) => ApplyIfChanged();
}
