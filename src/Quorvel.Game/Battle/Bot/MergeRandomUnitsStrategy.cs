using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

/// <summary>Merges two units of the lowest rank that has two. The fuller the board, the likelier.</summary>
public sealed class MergeRandomUnitsStrategy(int priority, IRandomProvider randomProvider) : Strategy(priority)
{
    /// <summary>The units that can merge, by rank. In a duel, any two units of the same rank can.</summary>
    readonly List<List<IReadOnlyUnitEntity>> mergeableUnits = [];

    /// <summary>Reduction of the merge chance per free slot.</summary>
    float trophyBasedChanceReduction;

    public override void Start(PlayerId playerId, IReadOnlySimulationFrame currentFrame)
    {
        base.Start(playerId, currentFrame);
        trophyBasedChanceReduction = GlobalBotConfig.BotMergeBaseChanceReduction;
        if (GlobalBotConfig.BotMergeChanceReductionDivisor != 0)
            trophyBasedChanceReduction += MatchPlayer.LadderProgress / GlobalBotConfig.BotMergeChanceReductionDivisor;

        messageHub.Subscribe<BattleMessages.UnitsChangedMessage>(message => OnMergeOccasion(message.PlayerId), this);
        messageHub.Subscribe<BattleMessages.BotStrategyNudgeMessage>(message => OnMergeOccasion(message.PlayerId), this);
    }

    protected override void SetupStateChartContainer(IStateChartEditor editor)
    {
        var prepare = editor.State("PrepareMergeableUnitsState");
        var hasMergeableUnits = editor.Choice("HasMergeableUnitsChoice");
        var merge = editor.State("MergeState");

        playPhaseState.Transition().Target(idleState);
        idleState.Event(BotStateChartEvents.mergeUnitsEvent).Target(prepare);
        prepare.Entry(PrepareMergeableUnits);
        prepare.Transition().Target(hasMergeableUnits);
        hasMergeableUnits.Transition().Condition(() => mergeableUnits.Count > 0).Target(merge);
        hasMergeableUnits.Transition().ElseCondition().Target(idleState);
        merge.Entry(MergeRandomUnits);
        merge.Transition().Target(idleState);
    }

    void PrepareMergeableUnits()
    {
        mergeableUnits.Clear();
        var maxRank = battleDataProvider.GetMaxUnitMergeRank();
        mergeableUnits.AddRange(GetOwnUnits()
            .Where(unit => unit.MergeRank < maxRank && CanAct(unit))
            .GroupBy(unit => unit.MergeRank)
            .Where(rank => rank.Count() > 1)
            .OrderBy(rank => rank.Key)
            .Select(rank => rank.ToList()));
    }

    void MergeRandomUnits()
    {
        var reduction = Math.Clamp(trophyBasedChanceReduction * (FieldsOnBoard - GetOwnUnits().Count), 0, 1);
        var chance = (int)MathF.Round((1 - reduction) * 100);
        if (randomProvider.GetIntInRange(currentFrame.Tick, 0, 101) > chance)
            return;

        var action = actionFactory.Create<MergeUnitAction>(playerId, Priority);
        action.UnitA = Draw(mergeableUnits[0]);
        action.UnitB = Draw(mergeableUnits[0]);
        Propose(action);
        logger.Log($"Bot: MergeRandomUnitsStrategy: Merge units {action.UnitA.DefinitionId} and {action.UnitB.DefinitionId}");
    }

    IReadOnlyUnitEntity Draw(List<IReadOnlyUnitEntity> units)
    {
        var index = randomProvider.GetIntInRange(playerId, currentFrame.Tick, 0, units.Count);
        var unit = units[index];
        units.RemoveAt(index);
        return unit;
    }

    void OnMergeOccasion(PlayerId whose)
    {
        if (whose == playerId)
            TriggerEvent(BotStateChartEvents.mergeUnitsEvent);
    }
}
