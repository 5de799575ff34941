namespace Quorvel.Engine;

/// <summary>A component that needs a <see cref="RectTransform"/>.</summary>
public abstract class UiBehaviour : Component
{
    /// <summary>The rectangle of this object. Throws if the object has none.</summary>
    public RectTransform Rect => Owner.Rect ?? throw new InvalidOperationException($"'{Owner.Path}' has no rectangle, but its {GetType().Name} needs one.");

    /// <summary>Called after the layout of a frame in which the rectangle's size changed, and once after it has appeared.</summary>
    protected internal virtual void OnRectSizeChanged() { }
}
