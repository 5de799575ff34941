using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

/// <summary>Events that trigger the strategies' state charts.</summary>
static class BotStateChartEvents
{
    public static readonly IStateChartEvent
        unitSpawnedEvent = StateChartFactory.CreateEvent("UnitSpawnedEvent"),
        mergeUnitsEvent = StateChartFactory.CreateEvent("MergeUnitsEvent"),
        manaChangedEvent = StateChartFactory.CreateEvent("ManaChangedEvent"),
        periodicTimeCheckEvent = StateChartFactory.CreateEvent("periodicTimeCheckEvent");
}

/// <summary>One aspect of the bot's behaviour. It observes the battle and proposes actions. A rejected proposal is dropped; the next opportunity produces a new one.</summary>
public abstract class Strategy(int priority)
{
    protected static readonly LocalLogger logger = new(LoggerGame.Game_Bot);

    [Inject] protected readonly IMessageHubService messageHub = null!;
    [Inject] protected readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] protected readonly SimulationController simulationController = null!;
    [Inject] protected readonly BotActionFactory actionFactory = null!;

    readonly List<IReadOnlyUnitEntity> ownUnits = [];
    IStateChart? stateChart;
    bool ownUnitsCacheValid;
    uint lastSecond;

    protected PlayerId playerId;
    protected IReadOnlySimulationFrame currentFrame = null!;
    protected IStateChartStateEditor idleState = null!;
    protected IStateChartStateEditor playPhaseState = null!;

    public int Priority { get; } = priority;

    /// <summary>The number of slots on the bot's board. Until the first event, the usual number.</summary>
    protected int FieldsOnBoard { get; private set; } = 15;

    protected IReadOnlyPlayerEntity Player => currentFrame.State.GetPlayerEntity(playerId)!;
    protected MatchPlayer MatchPlayer => battleDataProvider.GetMatchContext().GetPlayer(playerId)!;

    protected bool HasManaForNextUnit => Player.GetMana() >= battleDataProvider.GetUnitSpawnManaCost(Player.SpawnedUnitsCount);

    public virtual void Start(PlayerId playerId, IReadOnlySimulationFrame currentFrame)
    {
        UpdateCurrentFrame(currentFrame);
        this.playerId = playerId;
        lastSecond = currentFrame.Tick;
        stateChart ??= StateChartFactory.Create(CreateChart);
        stateChart.Start();
    }

    /// <summary>Unsubscribes from all messages. The state chart keeps its state.</summary>
    public void Stop() => messageHub.UnsubscribeAll(this);

    public virtual void UpdateCurrentFrame(IReadOnlySimulationFrame frame)
    {
        currentFrame = frame;
        ownUnitsCacheValid = false;
        if (stateChart is null || frame.Tick - lastSecond < Config.TickRateInHz || !frame.State.IsPlayPhase())
            return;

        lastSecond = frame.Tick;
        OnSecond();
    }

    /// <summary>Called once per second during the play phase, for changes that no message announces.</summary>
    protected virtual void OnSecond()
    {
    }

    /// <summary>Adds the transitions that follow <see cref="playPhaseState"/>, and the events that leave <see cref="idleState"/>.</summary>
    protected abstract void SetupStateChartContainer(IStateChartEditor editor);

    protected void TriggerEvent(IStateChartEvent stateChartEvent)
    {
        stateChart!.Trigger(stateChartEvent);
        FieldsOnBoard = battleDataProvider.GetTotalUnitPositionCount(playerId);
    }

    protected void Propose(BotAction action) => messageHub.Publish(new BattleMessages.AddBotActionMessage(playerId, action));

    /// <summary>Valid until the next frame.</summary>
    protected IReadOnlyList<IReadOnlyUnitEntity> GetOwnUnits()
    {
        if (ownUnitsCacheValid)
            return ownUnits;

        ownUnitsCacheValid = true;
        ownUnits.Clear();
        foreach (var unit in currentFrame.State.Units)
        {
            if (unit.OwnerId == playerId)
                ownUnits.Add(unit);
        }

        return ownUnits;
    }

    protected IEnumerable<IReadOnlyUnitEntity> GetOpponentsUnits() => currentFrame.State.Units.Where(unit => unit.OwnerId != playerId);

    protected IEnumerable<IGrouping<string, IReadOnlyUnitEntity>> GetUnitsOnBoardById() => GetOwnUnits().GroupBy(unit => unit.DefinitionId);

    protected static bool CanAct(IReadOnlyUnitEntity unit) => !unit.HasModifier(ModifierTag.Petrify);

    void CreateChart(IStateChartEditor editor)
    {
        idleState = editor.State("IdleState");
        playPhaseState = editor.State("PlayPhaseState");
        var isAllowedInCurrentPhase = editor.Choice("IsAllowedInCurrentPhaseChoice");
        editor.Initial().Transition().Target(isAllowedInCurrentPhase);
        isAllowedInCurrentPhase.Transition().Condition(() => currentFrame.State.IsPlayPhase()).Target(playPhaseState);
        isAllowedInCurrentPhase.Transition().ElseCondition().Target(idleState);
        SetupStateChartContainer(editor);
    }
}
