using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Plays like a person: its strategies propose actions, of which it selects one at a time, and executes it after a reaction time.</summary>
public sealed class SimpleBot(
    BotStrategyFactory strategyFactory, IMessageHubService messageHub, ResourceGuard resourceGuard, IRandomProvider randomProvider)
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Bot);

    readonly List<Strategy> activeStrategies = [];
    BotAction? nextAction;
    IReadOnlySimulationFrame currentFrame = null!;
    PlayerId playerId;

    public void Start(PlayerId playerId)
    {
        if (CheatStates.BotDisabled)
            return;

        // A retried match must not continue with the state of the previous attempt.
        Stop();
        nextAction = null;
        resourceGuard.ReleaseAll();

        this.playerId = playerId;
        messageHub.Subscribe<BattleMessages.MatchEndedMessage>(OnMatchEnd, this);
        messageHub.Subscribe<BattleMessages.AddBotActionMessage>(SetNextAction, this);
        messageHub.Subscribe<SimulationMessages.WavePhaseStartedMessage>(StartStrategies, this);
        Start(strategyFactory.Create<PowerUpSelectionStrategy>(0));
    }

    /// <summary>Call once for each rendered frame in which the battle advances.</summary>
    public void SetCurrentFrame(IReadOnlySimulationFrame frame)
    {
        if (CheatStates.BotDisabled)
            return;

        currentFrame = frame;
        if (nextAction is { } action && frame.Tick >= action.ExecutionTick && frame.State.IsPlayPhase())
        {
            // Cleared first, as executing the action may trigger the next proposal.
            nextAction = null;
            action.Execute(frame);
            logger.Log($"Bot: Executing {action.GetType().Name}");
        }

        for (var i = 0; i < activeStrategies.Count; i++)
            activeStrategies[i].UpdateCurrentFrame(frame);
    }

    void SetNextAction(BattleMessages.AddBotActionMessage message)
    {
        var action = message.Action;
        if (!resourceGuard.CanResourceBeClaimed(action.NeededResourceId, action.Priority))
            return;

        // An accepted proposal can only be replaced in the same tick, and not by one of lower priority.
        if (nextAction is not null && (nextAction.CreationTick != currentFrame.Tick || action.Priority < nextAction.Priority))
            return;

        nextAction = action;
        action.CreationTick = currentFrame.Tick;
        action.ExecutionTick = currentFrame.Tick + TickUtils.SecondsToTicks(DrawReactionTime());
    }

    float DrawReactionTime()
    {
        var lower = (int)(GlobalBotConfig.BotRandomDelayLowerBoundary * 100);
        var upper = (int)(GlobalBotConfig.BotRandomDelayUpperBoundary * 100);
        return randomProvider.GetIntInRange(playerId, currentFrame.Tick, lower, upper) / 100f;
    }

    /// <summary>All strategies except the choice of power-ups start with the first monsters.</summary>
    void StartStrategies(SimulationMessages.WavePhaseStartedMessage message)
    {
        if (message.Phase.Type != WavePhaseType.NormalMonster)
            return;

        Start(strategyFactory.Create<BuyInitialUnitsStrategy>(100));
        Start(strategyFactory.Create<UseHeroPowerStrategy>(95));
        Start(strategyFactory.Create<ManaUpgradeStrategy>(90));
        Start(strategyFactory.Create<MergeRandomUnitsStrategy>(80));
        Start(strategyFactory.Create<UseSpellsStrategy>(60));
        Start(strategyFactory.Create<InstantBuyUnitStrategy>(20));
        messageHub.Unsubscribe<SimulationMessages.WavePhaseStartedMessage>(StartStrategies, this);
    }

    void Start(Strategy strategy)
    {
        activeStrategies.Add(strategy);
        strategy.Start(playerId, currentFrame);
    }

    void OnMatchEnd(BattleMessages.MatchEndedMessage message) => Stop();

    public void Stop()
    {
        messageHub.UnsubscribeAll(this);
        StopActiveStrategies();
    }

    void StopActiveStrategies()
    {
        foreach (var strategy in activeStrategies)
            strategy.Stop();
        activeStrategies.Clear();
    }
}
