using System.Numerics;
using Quorvel.Engine;
using Quorvel.InputRestrictions;

namespace Quorvel.Ui;

/// <summary>Tells of quick strokes of one finger anywhere on the screen.</summary>
public sealed class SwipeDetectionComponent : Component
{
    /// <summary>On a screen that does not know how large it is.</summary>
    const float ThresholdWithoutDpi = 400;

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
        if (!inputRestriction.AreUiObjectsInteractable || TouchInput.Instance.Fingers is not [{ Swipe: true } finger])
            return;
        Vector2 way = finger.SwipeScreenDelta * TouchInput.ScalingFactor;
        DoSwipe(way.X, onSwipeLeftToRight, onSwipeRightToLeft);
        DoSwipe(way.Y, onSwipeBottomToTop, onSwipeTopToBottom);
    }

    void DoSwipe(float way, Action? forward, Action? back)
    {
        if (MathF.Abs(way) >= swipeThreshold)
            (way > 0 ? forward : back)?.Invoke();
    }
}

/// <summary>Turns the pages of a popup: the old one leaves to the side, and the new one comes while nobody sees it change.</summary>
public sealed class HorizontalAnimatedSwipeComponent : Component
{
    [Authored(From = Search.Self)] SwipeDetectionComponent swipeComponent = null!;
    [Authored(From = Search.Self)] ClipPlayer swipeAnimation = null!;
    [Authored] Clip swipeLeftAnimation = null!;
    [Authored] Clip swipeRightAnimation = null!;

    Action? swipeLeftUpdateAction, swipeRightUpdateAction, currentUpdateAction;

    protected override void OnStart() => swipeComponent.SetHorizontalSwipeActions(SwipeLeft, SwipeRight);

    /// <param name="onSwipeLeft">Shows the page before.</param>
    /// <param name="onSwipeRight">Shows the page after.</param>
    public void SetSwipeUpdateActions(Action? onSwipeLeft, Action? onSwipeRight) =>
        (swipeLeftUpdateAction, swipeRightUpdateAction) = (onSwipeLeft, onSwipeRight);

    public void Reset()
    {
        SetSwipeUpdateActions(null, null);
        currentUpdateAction = null;
    }

    /// <summary>The finger went to the right: back to the page on the left.</summary>
    [AuthoredAction] public void SwipeLeft() => OnSwipe(swipeLeftUpdateAction, swipeLeftAnimation);
    [AuthoredAction] public void SwipeRight() => OnSwipe(swipeRightUpdateAction, swipeRightAnimation);

    /// <summary>The clip calls it while the page is out of sight.</summary>
    [AuthoredAction]
    public void DoSwipeContentUpdate()
    {
        var update = currentUpdateAction;
        currentUpdateAction = null;
        update?.Invoke();
    }

    void OnSwipe(Action? update, Clip clip)
    {
        currentUpdateAction = update;
        if (update is null)
            return;
        if (swipeAnimation[clip.Name] is null)
            swipeAnimation.AddClip(clip, clip.Name);
        swipeAnimation.Play(clip.Name);
    }
}
