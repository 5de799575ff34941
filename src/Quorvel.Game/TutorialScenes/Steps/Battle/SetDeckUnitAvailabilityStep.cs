using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Sets which cards can be placed; none by default.</summary>
sealed class SetDeckUnitAvailabilityStep : DirectTutorialStep
{
    [Authored] readonly bool[] availableUnits = new bool[InputRestrictionModel.DeckSlots];
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;

    public override void Execute()
    {
        for (int i = 0; i < InputRestrictionModel.DeckSlots; i++)
            inputRestrictionService.SetUnitSpawningEnabled(i < availableUnits.Length && availableUnits[i], i);
    }
}
