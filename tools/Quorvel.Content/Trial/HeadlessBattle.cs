using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>A battle with the game's own rules, numbers and graphs, but without a window or a clock.</summary>
sealed class HeadlessBattle : IBattleAssetsProvider, ISimulationTutorialDataProvider
{
    public static readonly PlayerId Own = new("OFFLINE");

    readonly IReadOnlyDictionary<string, List<BehaviorModel>> behaviors;
    readonly BattleModel outcome = new();
    readonly BattleSimulation simulation;

    public HeadlessBattle(
        GameDefinitionModel design, IReadOnlyDictionary<string, List<BehaviorModel>> behaviors, IPositionProvider board, MatchContext context)
    {
        this.behaviors = behaviors;
        Context = context;
        GlobalBattleConfig.SetBattleValues(design.Get<GlobalConstantsDefinition>("battleSettings"));
        GlobalBattleConfig.SetFrenzyModeValues(design.Get<GlobalConstantsDefinition>("frenzyModeSettings"));
        GlobalBotConfig.Setup(
            design.Get<GlobalConstantsDefinition>("botStrategies"),
            design.Get<GlobalConstantsDefinition>("botDeckSelection"),
            design.Get<GlobalConstantsDefinition>("botDamageSettings"));

        var matchModel = new MatchModel { MatchContext = context };
        var waves = new BattleSimulationModel();
        waves.SetupWaves(context.Waves);
        Random = new RandomProvider(matchModel);
        Data = new BattleSimulationDataProvider(
            new BattleDataProvider(outcome), waves, new BehaviorFactory(), this, new MatchDataProvider(matchModel), board);
        Balancing.Init(design, Data);
        Board = board;
        simulation =
            new BattleSimulation(Data, Random, Balancing, board, new BattleService(outcome), new BattleObjectiveProgressHandler(), this);
        Frame = simulation.CreateInitialFrame();
    }

    public MatchContext Context { get; }
    public IPositionProvider Board { get; }
    public BattleSimulationDataProvider Data { get; }
    public RandomProvider Random { get; }
    public BalancingDataProvider Balancing { get; } = new();
    public SimulationFrame Frame { get; private set; }
    public SimulationState State => Frame.State;
    public uint Tick => Frame.Tick;
    public PlayerId Winner => outcome.WinningPlayerId;

    /// <summary>Simulates each tick on a copy, discards it and simulates it again, as if a command had arrived late each time.</summary>
    public bool IsRolledBack { get; set; }

    /// <summary>The messages of the latest tick.</summary>
    public IReadOnlyList<IMessage> Messages { get; private set; } = [];

    public IReadOnlyList<PlayerPowerUpInfo>? OverridePowerUpsSelection => null;
    public bool HasOverridePowerUpsSelection => false;
    public int OverrideRandomSelectedPowerUpIndex => 0;

    /// <summary>Plays one tick with these commands.</summary>
    public void Play(params ReadOnlySpan<PlayerAction> commands)
    {
        foreach (var command in commands)
            Frame.AddAction(command);
        if (IsRolledBack)
            simulation.Tick(Frame, useSimulationBuffer: true);
        var state = simulation.Tick(Frame, useSimulationBuffer: IsRolledBack);
        Messages = [.. state.SimulationMessages];
        state.ClearSimulationMessages();
        Frame = new SimulationFrame(Tick + 1, state);
    }

    public IReadOnlyList<BehaviorModel> GetBehaviors(string behaviorId) =>
        behaviors.GetValueOrDefault(behaviorId) ?? throw new KeyNotFoundException($"There is no behaviour {behaviorId}.");

    List<string> IBattleAssetsProvider.GetAllBattleAssetLabels() => [];
    string IBattleAssetsProvider.GetBackgroundAssetIdOwn() => "";
    string IBattleAssetsProvider.GetBackgroundAssetIdEnemy() => "";
    List<string> IBattleAssetsProvider.GetLabelsForContext(MatchContext context) => [];
    List<string> IBattleAssetsProvider.GetPreloadLabels() => [];
}
