using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Somebody at one place of the screen, with his speech bubble. Lifting him lifts both.</summary>
public sealed class TutorialCharacterView : UiBehaviour
{
    const float SlideInSeconds = 0.35f, SlideOutSeconds = 0.3f, BubbleSeconds = 0.28f;

    [Authored] readonly RectTransform container = null!;
    [Authored] readonly RectTransform speechBubbleContainer = null!;
    [Authored] readonly Text speechBubbleText = null!;
    [Authored] readonly SceneObject tapToContinue = null!;
    [Authored] readonly AnimatedIconView animatedIcon = null!;

    /// <summary>From where he comes, and where he goes.</summary>
    [Authored] readonly Vector2 outside;

    Vector2 home;
    Action? slidOut;

    public bool IsShown { get; private set; }
    public bool HasActiveSpeechBubble => speechBubbleContainer.Owner.ActiveInHierarchy;

    public void ShowCharacter(string id, Animations.AnimatedIconAnimations animation, Vector2 scale) =>
        animatedIcon.LoadAndPlayIllustration(id, animation, scale);

    public void SlideIn(Vector2 offset, Vector2 speechBubbleOffset)
    {
        // Whoever is on his way out leaves first: somebody waits for that.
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

    /// <param name="whenOut">Called exactly once, at once if nobody stands here.</param>
    public void SlideOut(Action whenOut)
    {
        if (!IsShown)
        {
            whenOut();
            return;
        }
        // Asked twice, he leaves once; both hear of it.
        bool isLeaving = slidOut is not null;
        slidOut += whenOut;
        if (isLeaving)
            return;
        Tween.Kill(container);
        container.TweenAnchored(home + outside, SlideOutSeconds).Ease(EaseKind.InSine).On(container).OnComplete(Hide);
    }

    /// <summary>At once. Whoever waits for him to leave hears that he has.</summary>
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

    public void Say(string text)
    {
        speechBubbleContainer.Owner.SetActive(true);
        speechBubbleText.Content = text;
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

[AuthoredType]
public sealed class TutorialCharacterPositionEntry
{
    [Authored] public TutorialCharacterPosition Position { get; private set; }
    [Authored] public TutorialCharacterView View { get; private set; } = null!;
}

/// <summary>Everybody who can speak on the screen, one at each place.</summary>
public sealed class TutorialCharacterContainerView : Component
{
    [Authored] readonly List<TutorialCharacterPositionEntry> tutorialCharacters = [];

    TutorialCharacterView? currentCharacter;
    Routine? tapToContinueRoutine;
    TutorialPanelUiData? data;
    bool speechBubbleAnimationPlayed;

    public bool HasActiveSpeechBubble => currentCharacter is { HasActiveSpeechBubble: true };

    public void ShowText(TutorialPanelUiData newData)
    {
        if (!newData.ShowText || tutorialCharacters.Find(entry => entry.Position == newData.Position) is not { } entry)
            return;
        data = newData;
        currentCharacter = entry.View;
        currentCharacter.SlideIn(data.CharacterOffset, data.SpeechBubbleOffset);
        currentCharacter.ShowCharacter(data.CharacterId, data.AnimationId, data.MultiplyScale ? data.ScaleMultiplier : Vector2.One);
        if (data.TutorialTextKeys.Count == 0)
        {
            currentCharacter.HideBubble();
            return;
        }
        ShowPage(0);
        if (!speechBubbleAnimationPlayed)
            currentCharacter.PopBubble();
        speechBubbleAnimationPlayed = true;
    }

    public void ShowPage(int index)
    {
        if (currentCharacter is null || data is null)
            return;
        currentCharacter.Say(data.TutorialTextKeys[index].GetTranslatedText());
        StopRoutine(tapToContinueRoutine);
        if (data.ShowTapToContinue)
            tapToContinueRoutine = StartRoutine(ShowTapToContinueLater(currentCharacter, data.WaitTimeToShowTapToContinue));
    }

    static IEnumerator ShowTapToContinueLater(TutorialCharacterView character, float seconds)
    {
        yield return Wait.Seconds(seconds);
        character.ShowTapToContinue(true);
    }

    /// <summary>The character stays without words.</summary>
    public void HideSpeechBubble()
    {
        StopRoutine(tapToContinueRoutine);
        currentCharacter?.HideBubble();
        speechBubbleAnimationPlayed = false;
    }

    /// <param name="positions">None: everybody leaves.</param>
    /// <param name="whenClosed">Called exactly once.</param>
    public void Close(IReadOnlyList<string>? positions, Action whenClosed)
    {
        StopRoutine(tapToContinueRoutine);
        currentCharacter?.ShowTapToContinue(false);
        int left = tutorialCharacters.Count;
        foreach (var entry in tutorialCharacters)
        {
            if (positions is not { Count: > 0 } || positions.Contains(entry.Position.ToString()))
                entry.View.SlideOut(CountOne);
            else
                CountOne();
        }

        void CountOne()
        {
            if (--left == 0)
                whenClosed();
        }
    }

    public void HideAll()
    {
        foreach (var entry in tutorialCharacters)
            entry.View.Hide();
    }

    protected override void OnDisabled() => speechBubbleAnimationPlayed = false;
}
