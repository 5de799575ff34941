using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

public static class UnitInteractionHelper
{
    /// <summary>
    /// Lights up the slots that a new unit can take. Those with a buff for sale stay dark: they cost extra. All go dark again, also one that a
    /// spell has filled meanwhile.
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

    /// <summary>What costs nothing belongs to the player from the start.</summary>
    internal static bool HasBuffForSale(IPositionProvider positionProvider, IReadOnlySimulationState state, PlayerId player, UnitPosition slot) =>
        positionProvider.GetUnitSlotModifier(slot, player) is { ManaCost: > 0 } && !state.GetPlayerEntity(player)!.HasPurchasedSlotBuff(slot);
}
