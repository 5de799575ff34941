using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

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
