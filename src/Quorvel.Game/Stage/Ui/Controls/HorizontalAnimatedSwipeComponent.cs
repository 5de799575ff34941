using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

/// <summary>Swipes through the pages of a popup. The content changes while the page is out of sight.</summary>
public sealed class HorizontalAnimatedSwipeComponent : Component
{
    [Authored(From = Search.Self)] SwipeDetectionComponent swipeComponent = null!;
    [Authored(From = Search.Self)] ClipPlayer? swipeAnimation;
    [Authored] Clip swipeLeftAnimation = null!;
    [Authored] Clip swipeRightAnimation = null!;

    Action? swipeLeftUpdateAction, swipeRightUpdateAction, currentUpdateAction;

    protected override void OnStart()
    {
        swipeComponent.SetHorizontalSwipeActions(SwipeLeft, SwipeRight);
        if (swipeAnimation is null)
            CoreLogger.Error(LoggerGame.Game_Ui, "Swipe Animation is null!", Owner);
    }

    /// <param name="onSwipeLeft">Shows the previous page.</param>
    /// <param name="onSwipeRight">Shows the next page.</param>
    public void SetSwipeUpdateActions(Action? onSwipeLeft, Action? onSwipeRight) =>
        (swipeLeftUpdateAction, swipeRightUpdateAction) = (onSwipeLeft, onSwipeRight);

    /// <summary>Call it when the popup closes, so that a pending page change does not reopen it.</summary>
    public void Reset()
    {
        SetSwipeUpdateActions(null, null);
        currentUpdateAction = null;
    }

    /// <summary>Resets the clips to their start, where the page is in place. An interrupted swipe would otherwise leave it out of sight.</summary>
    protected override void OnDisabled()
    {
        if (swipeAnimation is null)
            return;
        foreach (var clip in swipeAnimation.Clips)
            swipeAnimation.ResetClip(clip);
    }

    /// <summary>Shows the page on the left, after a swipe to the right.</summary>
    [AuthoredAction] public void SwipeLeft() => OnSwipe(swipeLeftUpdateAction, swipeLeftAnimation);
    [AuthoredAction] public void SwipeRight() => OnSwipe(swipeRightUpdateAction, swipeRightAnimation);

    /// <summary>Called by the clip while the page is out of sight.</summary>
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
        if (swipeAnimation is null)
        {
            // Without an animation, the page changes in full view.
            DoSwipeContentUpdate();
            return;
        }
        if (swipeAnimation[clip.Name] is null)
            swipeAnimation.AddClip(clip, clip.Name);
        swipeAnimation.Play(clip.Name);
    }
}
