using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>A speaking character at one screen position, with its speech bubble. Its offset also moves the bubble.</summary>
public sealed class TutorialCharacterView : UiBehaviour
{
    const float SlideInSeconds = 0.35f, SlideOutSeconds = 0.3f, BubbleSeconds = 0.28f;

    /// <summary>The height of "Tap to continue" at the bottom of the bubble.</summary>
    const float TapToContinueHeight = 48;

    [Authored] readonly RectTransform container = null!;
    [Authored] readonly RectTransform speechBubbleContainer = null!;
    [Authored] readonly Text speechBubbleText = null!;
    [Authored] readonly SceneObject tapToContinue = null!;
    [Authored] readonly AnimatedIconView animatedIcon = null!;

    /// <summary>Where the character comes from and leaves to, relative to its position on the screen.</summary>
    [Authored] readonly Vector2 outside;

    Vector2 home;
    float textBottom;
    Action? slidOut;

    public bool IsShown { get; private set; }
    public bool HasActiveSpeechBubble => speechBubbleContainer.Owner.ActiveInHierarchy;

    protected override void OnCreated() => textBottom = speechBubbleText.Rect.OffsetMin.Y;

    public void ShowCharacter(string id, Animations.AnimatedIconAnimations animation, Vector2 scale) =>
        animatedIcon.LoadAndPlayIllustration(id, animation, scale);

    public void SlideIn(Vector2 offset, Vector2 speechBubbleOffset)
    {
        // Hide a character that is still leaving, because a step may be waiting until it has left.
        if (slidOut is not null)
            Hide();
        home = offset;
        speechBubbleContainer.AnchoredPosition = speechBubbleOffset;
        Owner.SetActive(true);
        if (IsShown)
        {
            container.AnchoredPosition = home;
            return;
        }
        IsShown = true;
        container.AnchoredPosition = home + outside;
        container.TweenAnchored(home, SlideInSeconds).Ease(EaseKind.OutBack, 0.8f).On(container);
    }

    /// <param name="whenOut">Called exactly once; immediately if no character is shown.</param>
    public void SlideOut(Action whenOut)
    {
        if (!IsShown)
        {
            whenOut();
            return;
        }
        // A second call doesn't restart the animation, but its callback is called too.
        bool isLeaving = slidOut is not null;
        slidOut += whenOut;
        if (isLeaving)
            return;
        Tween.Kill(container);
        container.TweenAnchored(home + outside, SlideOutSeconds).Ease(EaseKind.InSine).On(container).OnComplete(Hide);
    }

    /// <summary>Hides the character immediately. Pending callbacks of <see cref="SlideOut"/> are called.</summary>
    public void Hide()
    {
        Tween.Kill(container);
        var told = slidOut;
        slidOut = null;
        if (IsShown)
        {
            IsShown = false;
            animatedIcon.PlayAnimation(Animations.AnimatedIconAnimations.Idle);
        }
        home = container.AnchoredPosition = speechBubbleContainer.AnchoredPosition = Vector2.Zero;
        Owner.SetActive(false);
        told?.Invoke();
    }

    /// <param name="leavesRoom">Whether "Tap to continue" will appear below the text.</param>
    public void Say(string text, bool leavesRoom)
    {
        speechBubbleContainer.Owner.SetActive(true);
        speechBubbleText.Content = text;
        speechBubbleText.Rect.OffsetMin = speechBubbleText.Rect.OffsetMin with { Y = leavesRoom ? TapToContinueHeight : textBottom };
        tapToContinue.SetActive(false);
    }

    public void PopBubble()
    {
        Tween.Kill(speechBubbleContainer);
        speechBubbleContainer.TweenScale(1, BubbleSeconds).From(Vector3.Zero).Ease(EaseKind.OutBack).On(speechBubbleContainer);
    }

    public void HideBubble() => speechBubbleContainer.Owner.SetActive(false);
    public void ShowTapToContinue(bool show) => tapToContinue.SetActive(show);
}
