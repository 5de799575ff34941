using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Shows the attack range of the unit that is held or tapped.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder + 1)]
public sealed class AttackRangePresenter : Component
{
    /// <summary>A circle with a diameter of one world unit.</summary>
    [Authored] SceneObject rangeIndicator = null!;

    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBalancingDataProvider balancingDataProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    UnitView? unitView;

    public void ShowAttackRange(in UnitInteractionController.DraggedUnitVO draggedUnit)
    {
        unitView = draggedUnit.UnitView;
        var range = unitView is not null && battleSimulationDataProvider.GetMatchContext().UseUnitRange
            ? GetAttackRange(draggedUnit)
            : Fix64.MaxValue;

        // Units with unlimited range show no circle.
        var isShown = range != Fix64.MaxValue;
        if (isShown)
        {
            var radius = (float)range;
            rangeIndicator.Transform.LocalScale = new(radius * 2, radius * 2, 1);
            rangeIndicator.Transform.Position = unitView!.Position;
        }

        rangeIndicator.SetActive(isShown);
    }

    public void HideAttackRange()
    {
        unitView = null;
        rangeIndicator.SetActive(false);
    }

    protected override void OnCreated() => rangeIndicator.SetActive(false);

    protected override void OnUpdate(float dt)
    {
        if (!rangeIndicator.ActiveSelf)
            return;
        // Retrying a battle destroys the previous attempt's units.
        if (unitView.IsAlive() && unitView!.Owner.ActiveInHierarchy)
            rangeIndicator.Transform.Position = unitView.Position;
        else
            HideAttackRange();
    }

    Fix64 GetAttackRange(in UnitInteractionController.DraggedUnitVO draggedUnit)
    {
        var state = simulationController.CurrentFrame.State;
        if (draggedUnit.InSimulation)
        {
            return state.GetEntity(draggedUnit.UnitView!.EntityId, EntityType.Unit) is IReadOnlyUnitEntity unit
                ? balancingDataProvider.GetAttackRange(unit)
                : Fix64.MaxValue;
        }

        var kind = draggedUnit.UnitVO!;
        var manaPowerUp = state.GetPlayerEntity(playerProvider.GetOwnPlayerId())!.GetManaPowerUpLevel(kind.DefinitionId);
        return balancingDataProvider.GetUnitValue(
            UnitDefinitionBalancingExtensions.AttackRange, kind.DefinitionId, kind.Level, mergeRank: 1, manaPowerUp);
    }
}
