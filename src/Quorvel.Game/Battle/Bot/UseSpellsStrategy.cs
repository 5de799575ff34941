using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

/// <summary>Considers its spells at intervals. The more are ready, the likelier it casts one.</summary>
public sealed class UseSpellsStrategy(int priority, IRandomProvider randomProvider) : Strategy(priority)
{
    // Seconds between two attempts; the upper bound is exclusive.
    const int ShortestInterval = 7;
    const int LongestInterval = 14;

    readonly List<string> activeSpells = [];
    uint nextSpellCheckTick;
    IStateChartDoActivity? activeWaitActivity;
    float trophyBasedSpellChance;

    public override void Start(PlayerId playerId, IReadOnlySimulationFrame currentFrame)
    {
        this.playerId = playerId;
        RollNextWaitTime(0);
        trophyBasedSpellChance = GlobalBotConfig.BotSpellBaseChance;
        if (GlobalBotConfig.BotSpellChanceGrowthDivisor != 0)
            trophyBasedSpellChance += MatchPlayer.LadderProgress / GlobalBotConfig.BotSpellChanceGrowthDivisor;
        base.Start(playerId, currentFrame);
    }

    public override void UpdateCurrentFrame(IReadOnlySimulationFrame frame)
    {
        base.UpdateCurrentFrame(frame);
        if (frame.Tick < nextSpellCheckTick)
            return;

        RollNextWaitTime(frame.Tick);
        activeWaitActivity?.Complete();
    }

    protected override void SetupStateChartContainer(IStateChartEditor editor)
    {
        var rollForSpellCast = editor.Choice("RollForSpellCastChoice");
        var checkAndCastSpell = editor.State("CheckAndCastSpell");
        var waitForSpellCast = editor.State("WaitForSpellCast");

        playPhaseState.Transition().Target(rollForSpellCast);
        rollForSpellCast.Transition().Condition(RollForSpellCast).Target(checkAndCastSpell);
        rollForSpellCast.Transition().ElseCondition().Target(idleState);
        checkAndCastSpell.Entry(CheckAndCastSpell);
        checkAndCastSpell.Transition().Target(idleState);
        idleState.Transition().Target(waitForSpellCast);
        waitForSpellCast.Do(activity => activeWaitActivity = activity);
        waitForSpellCast.Transition().Target(playPhaseState);
    }

    /// <summary>Always drawn for tick 0, so the interval is the same throughout a match.</summary>
    void RollNextWaitTime(uint tick) =>
        nextSpellCheckTick = tick + TickUtils.SecondsToTicks(randomProvider.GetIntInRange(playerId, 0, ShortestInterval, LongestInterval));

    bool RollForSpellCast()
    {
        FindActiveSpells();
        var chance = Math.Clamp((int)MathF.Round(trophyBasedSpellChance * activeSpells.Count * 100), 0, 100);
        return randomProvider.GetIntInRange(playerId, currentFrame.Tick, 0, 101) < chance;
    }

    void FindActiveSpells()
    {
        activeSpells.Clear();
        foreach (var spell in MatchPlayer.InitialSpellData)
        {
            if (spell.SpellDefinition is { } definition
                && SpellActivationHelper.IsReady(definition, currentFrame, playerId, battleDataProvider))
                activeSpells.Add(definition.DefinitionId);
        }
    }

    void CheckAndCastSpell()
    {
        if (activeSpells.Count == 0)
            return;

        var action = actionFactory.Create<CastSpellAction>(playerId, Priority);
        action.SpellId = activeSpells[randomProvider.GetIntInRange(playerId, currentFrame.Tick, 0, activeSpells.Count)];
        Propose(action);
        logger.Log($"Bot: Use Spell: {action.SpellId}");
    }
}
