using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Lifts all input restrictions.</summary>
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

/// <summary>Lets the player use the board, but not pan, zoom or place units. Merging is optional.</summary>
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
