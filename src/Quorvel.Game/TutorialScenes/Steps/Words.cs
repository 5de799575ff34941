using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.ItemAnimation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

// The words in which most scenes are written. Each stands for steps with the settings that they nearly always have.

/// <summary>Where a figure stands, so that its bubble never covers what it talks about.</summary>
enum SpeakerPlace
{
    /// <summary>Lower left: screens, results, the map.</summary>
    Foot,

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

/// <summary>Whoever speaks leaves; the next step begins when he has gone.</summary>
[AuthoredType("Hush")]
sealed class HushWord : TutorialStep
{
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override IEnumerator Run() => TutorialPanelClosing.Run(uiService, messageHubService);
}

/// <summary>One button glows, is the only thing that can be touched, and its click leads on. So does its going: nobody waits for it then.</summary>
[AuthoredType("Press")]
sealed class PressWord : WaitForButtonClickStep, IAfterAuthored
{
    [Authored] readonly TutorialObjectKey on;

    void IAfterAuthored.OnAuthored() => (tutorialObjectId, addAndRemoveFromWhitelist) = (on, true);

    protected override bool HasPassed(SceneObject pressed) => !pressed.IsAlive() || !pressed.ActiveInHierarchy;
}

/// <summary>Lets something end that wants to be seen alone; passes at once if it is not there.</summary>
[AuthoredType("WaitWhileShown")]
sealed class WaitWhileShownWord : TutorialStep
{
    [Authored] readonly string what = "";

    public override IEnumerator Run()
    {
        while (Scenes.FindActive(what) is not null)
            yield return Polling.Wait;
    }
}

/// <summary>The player does what he likes.</summary>
[AuthoredType("Free")]
class FreeWord : DirectTutorialStep
{
    [Inject] protected readonly IInputRestrictionService inputRestrictionService = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute()
    {
        messageHubService.Publish(new TutorialMessages.SetTutorialInputBlockerActiveMessage(Active: false, ShowHint: false));
        inputRestrictionService.ClearRestrictions();
        inputRestrictionService.SetEdgePanningEnabled(true);
        inputRestrictionService.SetIgnoreWhitelist(true);
    }
}

/// <summary>The board answers the finger, but the picture stands still, and units can at most be merged.</summary>
[AuthoredType("Hold")]
sealed class HoldWord : FreeWord
{
    [Authored] readonly bool merging;

    public override void Execute()
    {
        base.Execute();
        inputRestrictionService.SetPanningEnabled(false);
        inputRestrictionService.SetZoomingEnabled(false);
        inputRestrictionService.SetUnitSpawningEnabled(false);
        inputRestrictionService.SetUnitMergingEnabled(merging);
    }
}
