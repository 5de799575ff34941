using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

public static class UnitInteractionHelper
{
    /// <summary>Lights up the slots that a new unit can take. Those with a buff for sale stay dark: they cost extra.</summary>
    public static void SetUnitViewHighlights(
        IBattleSimulationDataProvider battleSimulationDataProvider,
        IPlayerProvider playerProvider,
        SimulationController simulationController,
        IPositionProvider positionProvider,
        bool show)
    {
        var player = playerProvider.GetOwnPlayerId();
        var state = simulationController.CurrentFrame.State;
        foreach (var slot in battleSimulationDataProvider.GetFreeUnitPositions(state, player))
        {
            if (!slot.LockedByTutorial && !HasBuffForSale(positionProvider, state, player, slot))
                positionProvider.ShowUnitSlotHighlight(player, slot, show);
        }
    }

    internal static bool HasBuffForSale(IPositionProvider positionProvider, IReadOnlySimulationState state, PlayerId player, UnitPosition slot) =>
        positionProvider.HasUnitSlotModifier(slot, player) && !state.GetPlayerEntity(player)!.HasPurchasedSlotBuff(slot);
}
