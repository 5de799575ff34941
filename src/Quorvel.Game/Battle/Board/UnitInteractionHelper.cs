using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

public static class UnitInteractionHelper
{
    /// <summary>
    /// Highlights the slots on which a new unit can be placed, except those with a buff for sale, which cost
    /// extra. Hiding includes all slots, as a spell may have filled a highlighted one.
    /// </summary>
    public static void SetUnitViewHighlights(
        IBattleSimulationDataProvider battleSimulationDataProvider,
        IPlayerProvider playerProvider,
        SimulationController simulationController,
        IPositionProvider positionProvider,
        bool show)
    {
        var player = playerProvider.GetOwnPlayerId();
        var state = simulationController.CurrentFrame.State;
        var slots = show ? battleSimulationDataProvider.GetFreeUnitPositions(state, player) : positionProvider.GetUnitPositions(player);
        foreach (var slot in slots)
        {
            if (!show || (!slot.LockedByTutorial && !HasBuffForSale(positionProvider, state, player, slot)))
                positionProvider.ShowUnitSlotHighlight(player, slot, show);
        }
    }

    /// <summary>Free buffs belong to the player from the start.</summary>
    internal static bool HasBuffForSale(IPositionProvider positionProvider, IReadOnlySimulationState state, PlayerId player, UnitPosition slot) =>
        positionProvider.GetUnitSlotModifier(slot, player) is { ManaCost: > 0 } && !state.GetPlayerEntity(player)!.HasPurchasedSlotBuff(slot);
}
