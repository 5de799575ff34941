using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>The content of the tutorial panel: a speaking character, a hand, or an animation of the panel.</summary>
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

    /// <summary>The panel receives all touches, so that a tap anywhere continues.</summary>
    [Authored] public bool BlockRaycasts { get; init; }

    // ------------------------------------------------------------------ speech

    [Authored] public bool ShowText { get; init; }
    [Authored] public TutorialCharacterPosition Position { get; init; }

    /// <summary>One key for each page.</summary>
    [Authored] public List<LocalizationKeyProperty> TutorialTextKeys { get; init; } = [];
    [Authored] public string CharacterId { get; init; } = "unit_priestess";
    [Authored] public Animations.AnimatedIconAnimations AnimationId { get; init; }
    [Authored] public Vector2 CharacterOffset { get; init; }
    [Authored] public Vector2 SpeechBubbleOffset { get; init; }
    [Authored] public bool MultiplyScale { get; init; }
    [Authored] public Vector2 ScaleMultiplier { get; init; }

    /// <summary>The step ends when the last page has been read, instead of when the panel has opened.</summary>
    [Authored] public bool WaitOnSpeechBubbles { get; init; }

    /// <summary>The time before a page can be turned, in seconds.</summary>
    [Authored] public float WaitTimeToClose { get; init; } = 1;
    [Authored] public bool ShowTapToContinue { get; init; } = true;
    [Authored] public float WaitTimeToShowTapToContinue { get; init; } = 1;

    /// <summary>Keeps the character after its last page, because another one replies.</summary>
    [Authored] public bool IgnoreClose { get; init; }

    // ------------------------------------------------------------------ hand; the first of its three modes that is set applies

    [Authored] public bool ShowHand { get; init; }
    [Authored] public bool IsTap { get; init; }
    [Authored] public bool IsDrag { get; init; }
    [Authored] public bool IsPointing { get; init; }

    [Authored] public string HandStartTutorialObjectId { get; init; } = "";
    [Authored] public Vector3 StartOffset { get; init; }
    [Authored] public Vector3 StartRotation { get; init; }
    [Authored] public bool Mirrored { get; init; }

    /// <summary>For objects that have a rectangle, but belong to the board instead of the UI.</summary>
    [Authored] public bool OverrideStartObjectUiSpace { get; init; }

    /// <summary>The common prefix of the targets' keys. The hand visits them in the order of their keys.</summary>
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

    /// <summary>Hides the panel while a view is open on one of the layers in <see cref="UiLayersThatShouldHidePanel"/>.</summary>
    [Authored] public bool NeedsHiding { get; init; }
    [Authored] public string[] UiLayersThatShouldHidePanel { get; init; } = [];
}
