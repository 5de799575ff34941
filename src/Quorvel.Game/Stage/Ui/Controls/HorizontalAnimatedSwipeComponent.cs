using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

/// <summary>Turns the pages of a popup: the old one leaves to the side, and the new one comes while nobody sees it change.</summary>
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

    /// <param name="onSwipeLeft">Shows the page before.</param>
    /// <param name="onSwipeRight">Shows the page after.</param>
    public void SetSwipeUpdateActions(Action? onSwipeLeft, Action? onSwipeRight) =>
        (swipeLeftUpdateAction, swipeRightUpdateAction) = (onSwipeLeft, onSwipeRight);

    /// <summary>As soon as the popup closes: no page that is still to come may open it again.</summary>
    public void Reset()
    {
        SetSwipeUpdateActions(null, null);
        currentUpdateAction = null;
    }

    /// <summary>Half-way the page is out of sight, and would be the next time, too. Every clip begins with the page in its place.</summary>
    protected override void OnDisabled()
    {
        if (swipeAnimation is null)
            return;
        foreach (var clip in swipeAnimation.Clips)
            swipeAnimation.ResetClip(clip);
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
        if (swipeAnimation is null)
        {
            // Before the player's eyes, but the page turns.
            DoSwipeContentUpdate();
            return;
        }
        if (swipeAnimation[clip.Name] is null)
            swipeAnimation.AddClip(clip, clip.Name);
        swipeAnimation.Play(clip.Name);
    }
}
