namespace Quorvel.Engine;

/// <summary>Cuts everything below to its rectangle, for eyes and fingers. The rectangle must not be turned.</summary>
public sealed class RectMask : UiBehaviour
{
    protected internal override void OnEnabled() => Canvas.OrderChanged(Rect);
    protected internal override void OnDisabled() => Canvas.OrderChanged(Rect);
}
