using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

/// <summary>What wakes the charts of the strategies.</summary>
static class BotStateChartEvents
{
    public static readonly IStateChartEvent
        unitSpawnedEvent = StateChartFactory.CreateEvent("UnitSpawnedEvent"),
        mergeUnitsEvent = StateChartFactory.CreateEvent("MergeUnitsEvent"),
        manaChangedEvent = StateChartFactory.CreateEvent("ManaChangedEvent"),
        periodicTimeCheckEvent = StateChartFactory.CreateEvent("periodicTimeCheckEvent");
}

/// <summary>
/// One habit of the bot. It watches the battle, and when the moment has come it proposes an action. A proposal that the bot turns down is
/// forgotten: the next occasion brings a new one.
/// </summary>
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

    /// <summary>The slots of the bot's board; what a board usually has, until something happened on it.</summary>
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

    /// <summary>The chart stays where it is, and hears nothing more.</summary>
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

    /// <summary>Once a second while there is something to do, for what comes without a message.</summary>
    protected virtual void OnSecond()
    {
    }

    /// <summary>What follows <see cref="playPhaseState"/>, and what wakes <see cref="idleState"/>.</summary>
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
