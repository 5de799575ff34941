using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.TutorialScenes;

// Most tutorial scenes are written with the types in this folder. Each stands for another step with its most common settings.

/// <summary>The position of a speaking character, chosen so that its bubble doesn't cover what it refers to.</summary>
enum SpeakerPlace
{
    /// <summary>Lower left: screens, results.</summary>
    Foot,

    /// <summary>Lower left on the map, above the button that closes it.</summary>
    Garden,

    /// <summary>On the left, in the grass between the board and the cards.</summary>
    Meadow,

    /// <summary>Lower right, over the empty card slots of the first battle.</summary>
    Corner,

    /// <summary>On the left, between the castle and the deck.</summary>
    Middle,

    /// <summary>Upper left: duels, popups, the map.</summary>
    Head,

    /// <summary>Upper right: a second character that replies.</summary>
    Across,
}

/// <summary>Shows a speaking character, a hand, or both, while the game continues.</summary>
[AuthoredType("Show")]
class ShowWord : ShowTutorialPanelStep, IAfterAuthored
{
    /// <summary>The keys of the pages, separated by spaces. Without any, only the hand is shown.</summary>
    [Authored] readonly List<LocalizationKeyProperty> text = [];
    [Authored] readonly string who = "unit_priestess";
    [Authored] readonly SpeakerPlace at;

    /// <summary>Moves the character down, so that it doesn't cover the map's last battles, which are at the top.</summary>
    [Authored] readonly float lower;

    /// <summary>The object that the hand taps.</summary>
    [Authored] readonly TutorialObjectKey tap;

    /// <summary>The object that the hand drags, and the target.</summary>
    [Authored] readonly TutorialObjectKey drag;
    [Authored] readonly TutorialObjectKey to;

    /// <summary>Whether the drag starts on the board instead of on a card.</summary>
    bool DragsOnBoard => drag.ToString() is ['U' or 'u' or 'H', ..];

    protected virtual bool IsToBeRead => false;

    /// <summary>Keeps the character on the screen while the next one replies.</summary>
    [Authored] readonly bool stay;

    /// <summary>If false, other elements can be used while the text is shown.</summary>
    [Authored] readonly bool blocks = true;

    void IAfterAuthored.OnAuthored()
    {
        var (position, offset) = at switch
        {
            SpeakerPlace.Garden => (TutorialCharacterPosition.BottomLeft, new Vector2(0, 120)),
            SpeakerPlace.Meadow => (TutorialCharacterPosition.BottomLeft, new Vector2(0, 500)),
            SpeakerPlace.Corner => (TutorialCharacterPosition.BottomRight, Vector2.Zero),
            SpeakerPlace.Middle => (TutorialCharacterPosition.CenterLeft, Vector2.Zero),
            SpeakerPlace.Head => (TutorialCharacterPosition.TopLeftFromTop, Vector2.Zero),
            SpeakerPlace.Across => (TutorialCharacterPosition.TopRight, Vector2.Zero),
            _ => (TutorialCharacterPosition.BottomLeft, Vector2.Zero),
        };
        data = new()
        {
            ShowText = text.Count > 0,
            TutorialTextKeys = text,
            CharacterId = who,
            AnimationId = Animations.AnimatedIconAnimations.Talk,
            Position = position,
            CharacterOffset = offset - new Vector2(0, lower),
            BlockRaycasts = IsToBeRead && blocks,
            WaitOnSpeechBubbles = IsToBeRead,
            WaitTimeToClose = 0.5f,
            ShowTapToContinue = IsToBeRead,
            IgnoreClose = stay,
            ShowHand = tap != "" || drag != "",
            IsTap = tap != "",
            IsDrag = drag != "",
            HandStartTutorialObjectId = tap != "" ? tap : drag,
            HandTargetTutorialObjectId = to,
            OverrideStartObjectUiSpace = DragsOnBoard,
            OverrideTargetObjectUiSpace = drag != "",
            HandDragAnimationDuration = 1,
            HandDelay = tap != "" ? 0.4f : 0.2f,
        };
    }
}

/// <summary>Shows a speaking character until the player taps.</summary>
[AuthoredType("Say")]
sealed class SayWord : ShowWord
{
    protected override bool IsToBeRead => true;
}
