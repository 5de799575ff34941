using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class SetInputRestrictionsStep : DirectTutorialStep
{
    [Authored] readonly bool isPanningEnabled;
    [Authored] readonly bool isEdgePanningEnabled;
    [Authored] readonly bool isZoomingEnabled;
    [Authored] readonly bool isUiDraggingEnabled;
    [Authored] readonly bool areUiObjectsInteractable;
    [Authored] readonly bool isUnitSpawningAllowed;
    [Authored] readonly bool isUnitMergingAllowed;
    [Authored] readonly bool ignoreWhitelist;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;

    public override void Execute()
    {
        inputRestrictionService.SetPanningEnabled(isPanningEnabled);
        inputRestrictionService.SetEdgePanningEnabled(isEdgePanningEnabled);
        inputRestrictionService.SetZoomingEnabled(isZoomingEnabled);
        inputRestrictionService.SetUiObjectsInteractable(areUiObjectsInteractable);
        inputRestrictionService.SetUiDraggingEnabled(isUiDraggingEnabled);
        inputRestrictionService.SetUnitSpawningEnabled(isUnitSpawningAllowed);
        inputRestrictionService.SetUnitMergingEnabled(isUnitMergingAllowed);
        inputRestrictionService.SetIgnoreWhitelist(ignoreWhitelist);
    }
}
