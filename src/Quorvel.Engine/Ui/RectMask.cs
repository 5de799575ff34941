namespace Quorvel.Engine;

/// <summary>Clips everything below it to its rectangle, for drawing and hit-testing. The rectangle must not be rotated.</summary>
public sealed class RectMask : UiBehaviour
{
    protected internal override void OnEnabled() => Canvas.OrderChanged(Rect);
    protected internal override void OnDisabled() => Canvas.OrderChanged(Rect);
}
