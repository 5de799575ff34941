using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Unit operations shared by systems and behaviour nodes.</summary>
public static class UnitUtils
{
    /// <summary>Orders by grid, then column, then row.</summary>
    public static int ComparePositions(UnitPosition positionA, UnitPosition positionB)
    {
        var order = positionA.GridIndex.CompareTo(positionB.GridIndex);
        if (order == 0)
            order = positionA.GridPosition.X.CompareTo(positionB.GridPosition.X);
        return order != 0 ? order : positionA.GridPosition.Y.CompareTo(positionB.GridPosition.Y);
    }

    /// <summary>
    /// Replaces two units with one of the next rank in the second unit's slot. Equal units keep their kind. Different ones are replaced
    /// with the player's next unit, and another next unit is drawn. The caller checks that they can merge.
    /// </summary>
    /// <param name="startUnit">Null if the unit is bought directly into the merge.</param>
    /// <param name="endUnit">The unit that the other one is merged into.</param>
    public static UnitEntity MergeUnits(
        SimulationFrame frame,
        PlayerId playerId,
        UnitEntity? startUnit,
        string startUnitDefinitionId,
        UnitEntity endUnit,
        IBattleSimulationDataProvider battleDataProvider,
        IBalancingDataProvider balancingDataProvider,
        IRandomProvider randomProvider,
        IPositionProvider positionProvider)
    {
        var state = frame.State;
        var changeContext = new ChangeContext(true, startUnitDefinitionId, endUnit.DefinitionId, endUnit.EntityId);
        if (startUnit is not null)
            RemoveMergedUnit(state, startUnit, changeContext);
        RemoveMergedUnit(state, endUnit, changeContext);

        var mergedRank = endUnit.MergeRank + 1;
        var isSameKind = startUnitDefinitionId == endUnit.DefinitionId;
        var (definitionId, cardLevel, manaPowerUp) = isSameKind
            ? (endUnit.DefinitionId, endUnit.CardLevel, endUnit.ManaPowerUp)
            : TakeNextUnit(frame, playerId, battleDataProvider, randomProvider);

        state.AddSimulationMessage(new SimulationMessages.UnitsMergedMessage(playerId));
        var unit = EntityFactory.CreateUnitEntity(
            balancingDataProvider,
            battleDataProvider,
            positionProvider,
            state,
            playerId,
            frame.Tick,
            definitionId,
            cardLevel,
            mergeRank: mergedRank,
            manaPowerUp,
            position: endUnit.Position,
            recordCreation: true,
            changeContext);
        if (isSameKind)
            AddKeptModifiers(endUnit, unit);
        state.AddEntity(unit);

        state.BattleStats.GetStatsForPlayer(playerId).AddUnitMerge(startUnitDefinitionId, endUnit.DefinitionId);
        RecordRank(state, unit);
        return unit;
    }

    /// <summary>Counts the player's units of a rank after one of them has reached it. Quests ask for their number.</summary>
    public static void RecordRank(SimulationState state, UnitEntity unit) =>
        state.BattleStats.GetStatsForPlayer(unit.OwnerId).UpdateMaxConcurrentUnitMergeRank(unit.MergeRank, GetUnits(state, unit.OwnerId));

    /// <summary>Adds the modifiers that survive a merge to the new unit. Both units then share them.</summary>
    public static void AddKeptModifiers(UnitEntity fromUnit, UnitEntity toUnit)
    {
        foreach (var component in fromUnit.GetAllComponents())
        {
            foreach (var modifier in component.Modifiers)
            {
                if (modifier.KeepOnMerge)
                    toUnit.GetComponent(component.GetType())?.AddModifierIfApplicable(modifier);
            }
        }
    }

    /// <summary>Sets the context before the removal, because views and destroy behaviours may depend on it.</summary>
    static void RemoveMergedUnit(SimulationState state, UnitEntity unit, ChangeContext changeContext)
    {
        unit.ChangeContext = changeContext;
        state.RemoveEntity(unit.EntityId, EntityType.Unit);
    }

    static (string DefinitionId, int CardLevel, int ManaPowerUp) TakeNextUnit(
        SimulationFrame frame,
        PlayerId playerId,
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider)
    {
        var matchPlayer = battleDataProvider.GetMatchContext().GetPlayer(playerId)!;
        var card = matchPlayer.Deck[frame.State.GetNextUnitSpawnIndex(playerId)];
        SpawnUnitHelper.DrawNextUnit(frame, matchPlayer, randomProvider);
        return (card.DefinitionId, card.CardLevel, frame.State.GetPlayerEntity(playerId)!.GetManaPowerUpLevel(card.DefinitionId));
    }

    static List<UnitEntity> GetUnits(SimulationState state, PlayerId playerId)
    {
        var units = new List<UnitEntity>();
        foreach (var unit in state.Units)
        {
            if (unit.OwnerId == playerId)
                units.Add(unit);
        }

        return units;
    }
}
