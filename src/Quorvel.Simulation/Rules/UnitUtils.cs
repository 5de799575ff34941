using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>What several rules and nodes do with units.</summary>
public static class UnitUtils
{
    /// <summary>By grid, then column, then row.</summary>
    public static int ComparePositions(UnitPosition positionA, UnitPosition positionB)
    {
        var order = positionA.GridIndex.CompareTo(positionB.GridIndex);
        if (order == 0)
            order = positionA.GridPosition.X.CompareTo(positionB.GridPosition.X);
        return order != 0 ? order : positionA.GridPosition.Y.CompareTo(positionB.GridPosition.Y);
    }

    /// <summary>
    /// Merges two units into one that stands in the place of the second, one rank above them. The caller has checked that they can
    /// merge. Two of a kind stay that kind; two of different kinds become the unit that was due next, and the next draw is made anew.
    /// </summary>
    /// <param name="startUnit">None when the unit comes straight from the deck.</param>
    /// <param name="endUnit">The unit that the other was dropped on.</param>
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

        var stats = state.BattleStats.GetStatsForPlayer(playerId);
        stats.AddUnitMerge(startUnitDefinitionId, endUnit.DefinitionId);
        stats.UpdateMaxConcurrentUnitMergeRank(mergedRank, GetUnits(state, playerId));
        return unit;
    }

    /// <summary>Hands on what outlasts a merge. Both units hold the same modifiers then.</summary>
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

    /// <summary>What a unit does at its end may depend on how it came.</summary>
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
