using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.TutorialScenes;

// The types of this folder are the words in which most scenes are written. Each stands for steps with the settings that they nearly always have.

/// <summary>Where a figure stands, so that its bubble never covers what it talks about.</summary>
enum SpeakerPlace
{
    /// <summary>Lower left: screens, results.</summary>
    Foot,

    /// <summary>The same on the map, above the button that leads back from it.</summary>
    Garden,

    /// <summary>The grass between board and cards.</summary>
    Meadow,

    /// <summary>Over the empty card places of the first battle.</summary>
    Corner,

    /// <summary>Between the castle and the deck.</summary>
    Middle,

    /// <summary>Upper left: duels, popups, the map.</summary>
    Head,

    /// <summary>Upper right: whoever answers.</summary>
    Across,
}

/// <summary>Somebody speaks, perhaps with a hand beside, and the game goes on meanwhile.</summary>
[AuthoredType("Show")]
class ShowWord : ShowTutorialPanelStep, IAfterAuthored
{
    /// <summary>Pages, with blanks between; none: only the hand.</summary>
    [Authored] readonly List<LocalizationKeyProperty> text = [];
    [Authored] readonly string who = "unit_priestess";
    [Authored] readonly SpeakerPlace at;

    /// <summary>How much lower than his place he stands: the map's last battles lie where others have the sky.</summary>
    [Authored] readonly float lower;

    /// <summary>What the hand taps.</summary>
    [Authored] readonly TutorialObjectKey tap;

    /// <summary>What the hand drags, and where.</summary>
    [Authored] readonly TutorialObjectKey drag;
    [Authored] readonly TutorialObjectKey to;

    /// <summary>The way begins on the board, not on a card.</summary>
    bool DragsOnBoard => drag.ToString() is ['U' or 'u' or 'H', ..];

    protected virtual bool IsToBeRead => false;

    /// <summary>The figure stays while the next one answers.</summary>
    [Authored] readonly bool stay;

    /// <summary>False: other things can be touched while one reads.</summary>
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

/// <summary>Somebody speaks until the player taps.</summary>
[AuthoredType("Say")]
sealed class SayWord : ShowWord
{
    protected override bool IsToBeRead => true;
}
