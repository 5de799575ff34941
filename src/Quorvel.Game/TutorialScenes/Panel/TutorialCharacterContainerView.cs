using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.TutorialScenes;

[AuthoredType]
public sealed class TutorialCharacterPositionEntry
{
    [Authored] public TutorialCharacterPosition Position { get; private set; }
    [Authored] public TutorialCharacterView View { get; private set; } = null!;
}

/// <summary>The speaking characters, one for each screen position.</summary>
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
        currentCharacter.Say(data.TutorialTextKeys[index].GetTranslatedText(), data.ShowTapToContinue);
        StopRoutine(tapToContinueRoutine);
        if (data.ShowTapToContinue)
            tapToContinueRoutine = StartRoutine(ShowTapToContinueLater(currentCharacter, data.WaitTimeToShowTapToContinue));
    }

    static IEnumerator ShowTapToContinueLater(TutorialCharacterView character, float seconds)
    {
        yield return Wait.Seconds(seconds);
        character.ShowTapToContinue(true);
    }

    /// <summary>Hides the bubble, but not the character.</summary>
    public void HideSpeechBubble()
    {
        StopRoutine(tapToContinueRoutine);
        currentCharacter?.HideBubble();
        speechBubbleAnimationPlayed = false;
    }

    /// <param name="positions">Empty for all characters.</param>
    /// <param name="whenClosed">Called exactly once, when they have left.</param>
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
