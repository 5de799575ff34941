using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Who says what from where, and what the hand shows meanwhile.</summary>
public sealed class TutorialPanelUiData : IUiData<TutorialPanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.TutorialPanel;

    public static TutorialPanelUiData Sample => new()
    {
        ShowText = true,
        Position = TutorialCharacterPosition.BottomLeft,
        TutorialTextKeys = [new(LocaKeys.Features.Tutorial.Mentor_Welcome)],
        AnimationId = Animations.AnimatedIconAnimations.Talk,
    };

    /// <summary>The whole screen catches touches: a tap anywhere goes on.</summary>
    [Authored] public bool BlockRaycasts { get; init; }

    // ------------------------------------------------------------------ speech

    [Authored] public bool ShowText { get; init; }
    [Authored] public TutorialCharacterPosition Position { get; init; }

    /// <summary>One page each.</summary>
    [Authored] public List<LocalizationKeyProperty> TutorialTextKeys { get; init; } = [];
    [Authored] public string CharacterId { get; init; } = "unit_priestess";
    [Authored] public Animations.AnimatedIconAnimations AnimationId { get; init; }
    [Authored] public Vector2 CharacterOffset { get; init; }
    [Authored] public Vector2 SpeechBubbleOffset { get; init; }
    [Authored] public bool MultiplyScale { get; init; }
    [Authored] public Vector2 ScaleMultiplier { get; init; }

    /// <summary>The step is over when the last page was read, not when the panel is there.</summary>
    [Authored] public bool WaitOnSpeechBubbles { get; init; }

    /// <summary>Seconds for which a page cannot be turned.</summary>
    [Authored] public float WaitTimeToClose { get; init; } = 1;
    [Authored] public bool ShowTapToContinue { get; init; } = true;
    [Authored] public float WaitTimeToShowTapToContinue { get; init; } = 1;

    /// <summary>The character stays, because somebody answers.</summary>
    [Authored] public bool IgnoreClose { get; init; }

    // ------------------------------------------------------------------ hand; of its three ways the first that is set counts

    [Authored] public bool ShowHand { get; init; }
    [Authored] public bool IsTap { get; init; }
    [Authored] public bool IsDrag { get; init; }
    [Authored] public bool IsPointing { get; init; }

    [Authored] public string HandStartTutorialObjectId { get; init; } = "";
    [Authored] public Vector3 StartOffset { get; init; }
    [Authored] public Vector3 StartRotation { get; init; }
    [Authored] public bool Mirrored { get; init; }

    /// <summary>An object with a rectangle that is no part of the interface, but of the board.</summary>
    [Authored] public bool OverrideStartObjectUiSpace { get; init; }

    /// <summary>Every object whose key begins like this, in the order of the keys.</summary>
    [Authored] public string HandTargetTutorialObjectId { get; init; } = "";
    [Authored] public Vector3 TargetOffset { get; init; }
    [Authored] public Vector3 TargetRotation { get; init; }
    [Authored] public bool OverrideTargetObjectUiSpace { get; init; }
    [Authored] public bool TargetSkipIntermediateDrags { get; init; }
    [Authored] public float HandDragAnimationDuration { get; init; }
    [Authored] public float HandDelay { get; init; }
    [Authored] public bool ShowHandUnderlay { get; init; }
    [Authored] public Sprite? HandUnderlaySprite { get; init; }

    // ------------------------------------------------------------------ one of the panel's own animations

    [Authored] public bool PlayAnimation { get; init; }
    [Authored] public int AnimationIndex { get; init; }
    [Authored] public bool KeepAnimationChildsActive { get; init; }

    /// <summary>While a view is open on one of these layers, the whole panel is hidden.</summary>
    [Authored] public bool NeedsHiding { get; init; }
    [Authored] public string[] UiLayersThatShouldHidePanel { get; init; } = [];
}
