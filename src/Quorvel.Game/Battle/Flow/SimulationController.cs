using System.Globalization;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Graphics;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Owns the running battle and advances it in whole ticks, however long a frame took. Commands are added to the frame that is simulated next.</summary>
[UpdateOrder(UpdateOrder)]
public sealed class SimulationController : Component
{
    internal const int UpdateOrder = -200;

    static readonly LocalLogger logger = new(LoggerSimulation.Simulation_System);

    [Authored] BotController botController = null!;

    IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    IRandomProvider randomProvider = null!;
    IBalancingDataProvider balancingDataProvider = null!;
    IMessageHubService messageHub = null!;
    IBattleService battleService = null!;
    IPositionProvider positionProvider = null!;
    ISimulationTutorialDataProvider simulationTutorialDataProvider = null!;
    IUiService uiService = null!;
    SimulationEventPublisher simulationEventPublisher = null!;

    BattleObjectiveProgressHandler objectiveHandler = null!;
    BattleSimulation simulation = null!;
    SimulationFrame currentFrame = null!;

    /// <summary>The latest frames, in battles whose actions may arrive late.</summary>
    RingBuffer? ringBuffer;

    /// <summary>The oldest tick that received an action since the last frame.</summary>
    uint rollbackStartTick;

    /// <summary>Elapsed time that has not been simulated yet.</summary>
    Fix64 tickTime;
    bool matchStarted;

    /// <summary>
    /// The number of open alerts, which pause battles against monsters or the bot until the last one
    /// is closed. An opponent on another device would not be paused.
    /// </summary>
    int openAlerts;

    public bool MatchInitialized { get; private set; }
    public bool IsSimulationPaused { get; private set; }
    public bool UseSimulationBuffer { get; private set; } = true;

    /// <summary>The newest frame. Its tick is the next to be simulated, and the one that commands must name.</summary>
    public IReadOnlySimulationFrame CurrentFrame => currentFrame;

    public bool IsAllowedToUpdate =>
        matchStarted && currentFrame.State.IsSimulationRunning && !IsSimulationPaused && (UseSimulationBuffer || openAlerts == 0);

    [Inject]
    internal void Inject(
        IBattleSimulationDataProvider battleSimulationDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IMessageHubService messageHub,
        IBattleService battleService,
        IPlayerProvider playerProvider,
        IPositionProvider positionProvider,
        ISimulationTutorialDataProvider simulationTutorialDataProvider,
        IUiService uiService)
    {
        this.battleSimulationDataProvider = battleSimulationDataProvider;
        this.randomProvider = randomProvider;
        this.balancingDataProvider = balancingDataProvider;
        this.messageHub = messageHub;
        this.battleService = battleService;
        this.positionProvider = positionProvider;
        this.simulationTutorialDataProvider = simulationTutorialDataProvider;
        this.uiService = uiService;
        simulationEventPublisher = new(messageHub, battleSimulationDataProvider, playerProvider);

        messageHub.Subscribe<BattleMessages.StartMatchMessage>(OnStartMatch, this);
        messageHub.Subscribe<BattleMessages.PauseBattleMessage>(message => IsSimulationPaused = message.IsPaused, this);
        uiService.UiOpened += OnUiOpened;
        uiService.UiClosed += OnUiClosed;
        messageHub.Subscribe<GameStateMessages.BattleStateEnteredMessage>(OnBattleStateEntered, this);
        messageHub.Subscribe<BattleMessages.EnableObjectivesMessage>(_ => currentFrame.State.IsObjectiveActive = true, this);
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(OnRestartBattle, this);

        // The battle stays visible while the game changes its state, but its assets and services are already gone.
        messageHub.Subscribe<ApplicationMessages.OnReload>(_ => matchStarted = false, this);
        messageHub.Subscribe<GameStateMessages.ChangeStateMessage>(OnChangeState, this);
    }

    /// <summary>Queues a command for its tick.</summary>
    public void RecordAction(PlayerAction action)
    {
        if (ringBuffer is null)
        {
            currentFrame.AddAction(action);
            return;
        }

        if (ringBuffer.Get(action.Tick) is not { } frame || frame.Tick != action.Tick)
        {
            CoreLogger.Error(
                LoggerSimulation.Simulation_System,
                string.Create(CultureInfo.InvariantCulture, $"Can not record action for tick: {action.Tick}!"));
            return;
        }

        frame.AddAction(action, mayHaveAnotherPast: true);
        rollbackStartTick = Math.Min(rollbackStartTick, action.Tick);
    }

    public int GetObjectiveProgress(BattleObjective objective, PlayerId playerId) =>
        objectiveHandler.GetObjectiveProgress(currentFrame, playerId, objective);

    protected override void OnUpdate(float dt)
    {
        if (!IsAllowedToUpdate)
            return;

        // The frame's duration is the only value in the simulation that is not exact on every device.
        tickTime += (Fix64)dt;
        PlayLateActions();

        // Ends with the battle, as the winner must not lose in the rest of a long frame.
        for (var ticks = (int)(tickTime * Config.TickRateInHzAsFix64); ticks > 0 && currentFrame.State.IsSimulationRunning; ticks--)
            PlayTick();
        rollbackStartTick = currentFrame.Tick;
        simulationEventPublisher.Publish(currentFrame);
    }

    protected override void OnDestroyed()
    {
        if (messageHub is null)
            return;
        messageHub.UnsubscribeAll(this);
        uiService.UiOpened -= OnUiOpened;
        uiService.UiClosed -= OnUiClosed;
    }

    void OnUiOpened(IUiDefinition view, UiLayerDefinition layer) => openAlerts += IsAlert(view, layer) ? 1 : 0;

    /// <summary>Clamped, as an alert may have been opened before the battle.</summary>
    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer) => openAlerts = Math.Max(0, openAlerts - (IsAlert(view, layer) ? 1 : 0));

    static bool IsAlert(IUiDefinition view, UiLayerDefinition layer) =>
        view == UiViews.Catalogue.GenericDecisionPopup && layer == UiLayers.AboveEverything;

    void PlayTick()
    {
        var state = simulation.Tick(currentFrame, UseSimulationBuffer);
        if (ringBuffer is null)
        {
            currentFrame.MoveOn();
        }
        else
        {
            currentFrame = new SimulationFrame(currentFrame.Tick + 1, state);
            ringBuffer.Push(currentFrame);
        }

        // Published when the new frame is set, as subscribers may respond with commands.
        simulationEventPublisher.PublishSimulationMessages(currentFrame, UseSimulationBuffer);
        tickTime -= Config.TickDuration;
    }

    void PlayLateActions()
    {
        if (ringBuffer is null)
            return;
        for (var tick = rollbackStartTick; tick < currentFrame.Tick; tick++)
        {
            var frame = ringBuffer.Get(tick)!;
            if (!frame.State.IsSimulationRunning)
            {
                // With the late action, the battle was over by this tick. Where the action was on time, it has not continued either.
                currentFrame = frame;
                return;
            }

            ringBuffer.Get(tick + 1)!.SetState(simulation.Tick(frame, useSimulationBuffer: true));
        }
    }

    void OnBattleStateEntered(GameStateMessages.BattleStateEnteredMessage message)
    {
        UseSimulationBuffer = battleSimulationDataProvider.IsPvpBattle();
        logger.Info($"Battle State Entered - UseSimulationBuffer: {UseSimulationBuffer}");
        ringBuffer = UseSimulationBuffer ? new RingBuffer(Config.MaxRollBackTicks) : null;
        InitializeMatch();
        StartBot();
    }

    void InitializeMatch()
    {
        objectiveHandler = new BattleObjectiveProgressHandler();
        simulation = new BattleSimulation(
            battleSimulationDataProvider,
            randomProvider,
            balancingDataProvider,
            positionProvider,
            battleService,
            objectiveHandler,
            simulationTutorialDataProvider);
        currentFrame = simulation.CreateInitialFrame();
        tickTime = Fix64.Zero;
        MatchInitialized = true;
        ringBuffer?.Push(currentFrame);
        simulationEventPublisher.Initialize(currentFrame);
        logger.Info("Match initialized");
        messageHub.Publish(new BattleMessages.SimulationInitialized());
        messageHub.Publish(new CameraScalerZoomInMessage());
        CheatStates.WinnerId = null;
    }

    void StartBot()
    {
        if (battleSimulationDataProvider.IsBotBattle())
            botController.StartBot();
    }

    void OnStartMatch(BattleMessages.StartMatchMessage message)
    {
        logger.Info("On Start Match");
        if (UseSimulationBuffer)
            StartTogether().Forget();
        else
            StartTicking();
    }

    /// <summary>Starts at the same moment on both devices.</summary>
    async Task StartTogether()
    {
        if (battleSimulationDataProvider.GetMatchContext().MatchStart is not { } start)
        {
            logger.Warning("PVP Match has missing MatchStart DateTime to ensure synchronized online play!");
        }
        else
        {
            var remaining = start - Time.UtcNow;
            var milliseconds = (long)Math.Abs(remaining.TotalMilliseconds);
            if (remaining <= TimeSpan.Zero)
            {
                logger.Warning($"PVP Match has MatchStart DateTime, but it was already surpassed by {milliseconds}ms");
            }
            else
            {
                logger.Info($"Waiting for {milliseconds}ms before starting the PVP match");
                await MainThread.Delay((float)remaining.TotalSeconds);
                if (!this.IsAlive())
                    return;
                logger.Info("Delay elapsed --> Now starting the PVP match");
            }
        }

        StartTicking();
    }

    void StartTicking()
    {
        IsSimulationPaused = false;
        matchStarted = true;
    }

    void OnChangeState(GameStateMessages.ChangeStateMessage message)
    {
        if (GameStateEvents.GetContextForEvent(message.StateEvent) is not null)
            matchStarted = false;
    }

    void OnRestartBattle(BattleMessages.RestartBattleMessage message)
    {
        InitializeMatch();
        StartBot();
        matchStarted = true;
    }
}
