namespace Quorvel.Engine;

/// <summary>A component on a rectangle.</summary>
public abstract class UiBehaviour : Component
{
    /// <summary>The rectangle it stands on; only there can it live.</summary>
    public RectTransform Rect => Owner.Rect ?? throw new InvalidOperationException($"'{Owner.Path}' is no rectangle: {GetType().Name} needs one.");

    /// <summary>After the layout of the frame in which the rectangle got another size, and once after it has appeared.</summary>
    protected internal virtual void OnRectSizeChanged() { }
}
