using System.Numerics;
using Quorvel.Engine;
using Quorvel.InputRestrictions;

namespace Quorvel.Ui;

/// <summary>Detects swipes of a single finger anywhere on the screen, except over views in front of its own.</summary>
public sealed class SwipeDetectionComponent : Component, IInitializeDrag, IDrag
{
    /// <summary>For screens that do not report their DPI.</summary>
    const float ThresholdWithoutDpi = 400;

    readonly List<PointerHit> hits = [];
    float swipeThreshold;
    Action? onSwipeLeftToRight, onSwipeRightToLeft, onSwipeTopToBottom, onSwipeBottomToTop;

    [Inject] readonly IInputRestrictionDataProvider inputRestriction = null!;

    public void SetHorizontalSwipeActions(Action? leftToRightAction, Action? rightToLeftAction) =>
        (onSwipeLeftToRight, onSwipeRightToLeft) = (leftToRightAction, rightToLeftAction);

    public void SetVerticalSwipeActions(Action? topToBottomAction, Action? bottomToTopAction) =>
        (onSwipeTopToBottom, onSwipeBottomToTop) = (topToBottomAction, bottomToTopAction);

    public void Reset()
    {
        SetHorizontalSwipeActions(null, null);
        SetVerticalSwipeActions(null, null);
    }

    protected override void OnCreated() => swipeThreshold = Screen.Dpi <= 0 ? ThresholdWithoutDpi : TouchInput.Instance.SwipeThreshold;

    protected override void OnUpdate(float dt)
    {
        if (!inputRestriction.AreUiObjectsInteractable || TouchInput.Instance.Fingers is not [{ Swipe: true } finger] || IsCovered(finger.StartScreenPosition))
            return;
        Vector2 way = finger.SwipeScreenDelta * TouchInput.ScalingFactor;
        DoSwipe(way.X, onSwipeLeftToRight, onSwipeRightToLeft);
        DoSwipe(way.Y, onSwipeBottomToTop, onSwipeTopToBottom);
    }

    /// <summary>Shorter movements than a swipe still click a button.</summary>
    public void OnInitializeDrag(PointerEvent e) => e.DragThreshold = TouchInput.Instance.SwipeThreshold / TouchInput.ScalingFactor;

    /// <summary>Does nothing. Handling drags prevents a swipe that begins and ends on the same button from clicking it.</summary>
    public void OnDrag(PointerEvent e) { }

    bool IsCovered(Vector2 point)
    {
        TouchInput.RaycastUi(point, -1, hits);
        return hits is [var front, ..] && front.Canvas.RootCanvas != Find<Canvas>(Search.Parents)?.RootCanvas;
    }

    void DoSwipe(float way, Action? forward, Action? back)
    {
        if (MathF.Abs(way) >= swipeThreshold)
            (way > 0 ? forward : back)?.Invoke();
    }
}
