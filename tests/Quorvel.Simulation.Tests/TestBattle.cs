namespace Quorvel.Simulation.Tests;

/// <summary>A battle on the small board, with the real providers and a few test definitions. Units and monsters do nothing until a test gives them graphs.</summary>
sealed class TestBattle : IBattleAssetsProvider, ISimulationTutorialDataProvider
{
    public static readonly PlayerId Own = new("OFFLINE");
    public static readonly PlayerId Bot = MatchPlayer.BotPlayerId;

    readonly MatchModel matchModel = new();
    readonly BattleSimulationModel model = new();

    /// <param name="againstBot">False for a PvE battle without an opponent.</param>
    public TestBattle(
        bool againstBot = true,
        IReadOnlyList<WaveDefinition>? waves = null,
        IReadOnlyList<PowerUpDefinition>? powerUps = null,
        bool useUnitRange = false,
        IMatchCustomBalancingValues? customBalancingValues = null,
        IReadOnlyList<string>? playableUnits = null,
        IReadOnlyList<BattleSpellData>? spells = null,
        IReadOnlyList<BattleObjective>? objectives = null,
        GameDefinitionModel? definitions = null)
    {
        Definitions = definitions ?? new GameDefinitionModel();
        AddUnit("archer", damage: 10, attackSpeed: 1);
        AddUnit("mage", damage: 20, attackSpeed: 0.5f);
        AddUnit("priest", damage: 0, attackSpeed: 0);
        AddMonster("monster_regular", MonsterCategory.Regular);
        AddMonster("boss", MonsterCategory.Boss);

        var own = CreatePlayer(Own, powerUps ?? [], spells ?? []);
        Context = matchModel.MatchContext = new MatchContext(
            own,
            againstBot ? [own, CreatePlayer(Bot, powerUps ?? [], spells ?? [])] : [own],
            waves ?? [],
            MatchRules.Duel with { UseUnitRange = useUnitRange },
            objectives: objectives,
            customBalancingValues: customBalancingValues,
            playableUnits: playableUnits);
        model.SetupWaves(Context.Waves);

        Random = new RandomProvider(matchModel);
        Data = new BattleSimulationDataProvider(
            new BattleDataProvider(BattleModel), model, new BehaviorFactory(), this, new MatchDataProvider(matchModel), Board);
        Balancing.Init(Definitions, Data);
        foreach (var player in Context.Players)
            AddPlayer(player);
    }

    public GameDefinitionModel Definitions { get; }
    public SmallBoard Board { get; } = new();
    public BattleModel BattleModel { get; } = new();
    public MatchContext Context { get; }
    public RandomProvider Random { get; }
    public BalancingDataProvider Balancing { get; } = new();
    public BattleSimulationDataProvider Data { get; }

    /// <summary>The battle's behaviour graphs by id.</summary>
    public Dictionary<string, List<BehaviorModel>> Graphs { get; } = [];

    /// <summary>Initially a frame in the normal monster phase with all players added. Tests of whole battles replace it.</summary>
    public SimulationFrame Frame { get; set; } = new();

    public SimulationState State => Frame.State;

    public IReadOnlyList<PlayerPowerUpInfo>? OverridePowerUpsSelection { get; set; }
    public bool HasOverridePowerUpsSelection => OverridePowerUpsSelection is not null;
    public int OverrideRandomSelectedPowerUpIndex => 0;

    public PlayerEntity GetPlayer(PlayerId playerId) => State.GetPlayerEntity(playerId)!;

    public BattleSimulation CreateSimulation() =>
        new(Data, Random, Balancing, Board, new BattleService(BattleModel), new BattleObjectiveProgressHandler(), this);

    /// <param name="slot">The index of the board slot.</param>
    public UnitEntity AddUnit(PlayerId owner, string definitionId, int slot, int mergeRank = 1)
    {
        var unit = EntityFactory.CreateUnitEntity(
            Balancing, Data, Board, State, owner, Frame.Tick, definitionId, cardLevel: 1, mergeRank, manaPowerUp: 1,
            position: Board.GetUnitPositions(owner)[slot], recordCreation: true, changeContext: null);
        State.AddEntity(unit);
        return unit;
    }

    public MonsterEntity AddMonster(PlayerId owner, string definitionId = "monster_regular", int health = 100, float position = 0, float speed = 0.01f)
    {
        var monster = EntityFactory.CreateMonsterEntity(
            Data,
            Balancing,
            State.CreateEntityId(owner),
            Frame.Tick,
            Definitions.Get<MonsterDefinition>(definitionId),
            position: (Fix64)position,
            baseHealth: health,
            baseSpeed: (Fix64)speed,
            respawnOnEnemy: false,
            pathId: 0,
            originalWave: 1,
            manaOnDeath: true,
            useHitPointFactor: true);
        State.AddEntity(monster);
        return monster;
    }

    public void AddUnit(string id, float damage, float attackSpeed, params (string Name, float Value)[] more) => Definitions.GetOrCreate<UnitDefinition>(id).Update(
        UnitType.Damage,
        UnitRarity.Common,
        UnitTarget.First,
        "",
        "",
        true,
        new ResourceDefinition(id),
        [
            new UnitCardLevelData(
                1,
                0,
                more.Append(("damage", damage)).Append(("attack_speed", attackSpeed)).ToDictionary(value => value.Item1, value => (Fix64)value.Item2)),
        ],
        [.. Enumerable.Range(2, 4).Select(level => new ModifiersData(level, new() { ["damage"] = new(5, OperationType.Addition) }))],
        [.. Enumerable.Range(2, 6).Select(rank => new ModifiersData(rank, new() { ["damage"] = new(rank, OperationType.Multiplication) }))]);

    public void AddMonster(string id, MonsterCategory category, float hitPointFactor = 1) => Definitions.GetOrCreate<MonsterDefinition>(id).Update(
        category, (Fix64)hitPointFactor, 1, 1, 10, []);

    public void AddGraph(string id, string graph, bool isPassive = false) => Graphs[id] = [GraphText.Parse(id, graph, isPassive)];

    /// <summary>Adds graphs for monsters that advance and die, and for units that shoot at them.</summary>
    public void AddGraphsOfAFight(string arrow)
    {
        AddGraph("monster_regular", GraphPatterns.Monster, isPassive: true);
        AddGraph("boss", GraphPatterns.Monster, isPassive: true);
        AddGraph("archer", GraphPatterns.Shooter);
        AddGraph("mage", GraphPatterns.Shooter);
        AddGraph("arrow", arrow);
    }

    /// <summary>Runs the part of a tick that concerns the entities themselves.</summary>
    /// <param name="laterSystems">Runs afterwards, in the same tick.</param>
    public void TickEntities(Action? laterSystems = null)
    {
        try
        {
            State.CleanupDestroyedEntities();
            var entities = State.GetAllEntities();
            foreach (var entity in entities)
                entity.TickBehaviors(Frame, Data, Random, Balancing, Board);
            foreach (var entity in entities)
                entity.PreApplyModifiers();
            foreach (var entity in entities)
                entity.ApplyModifiers(Frame);
            laterSystems?.Invoke();
        }
        finally
        {
            Frame.OnFrameComplete();
            Frame.Tick++;
        }
    }

    IReadOnlyList<BehaviorModel> IBattleAssetsProvider.GetBehaviors(string behaviorId) => Graphs.GetValueOrDefault(behaviorId) ?? [];
    List<string> IBattleAssetsProvider.GetAllBattleAssetLabels() => [];
    string IBattleAssetsProvider.GetBackgroundAssetIdOwn() => "";
    string IBattleAssetsProvider.GetBackgroundAssetIdEnemy() => "";
    List<string> IBattleAssetsProvider.GetLabelsForContext(MatchContext context) => [];
    List<string> IBattleAssetsProvider.GetPreloadLabels() => [];

    static MatchPlayer CreatePlayer(PlayerId id, IReadOnlyList<PowerUpDefinition> powerUps, IReadOnlyList<BattleSpellData> spells) => new(
        id,
        id,
        0,
        [new UnitCardData("archer", 1), new UnitCardData("mage", 1), new UnitCardData("priest", 1)],
        new HeroData("hero_trainer", 0, 36, (Fix64)0.03f, 1),
        powerUps,
        spells,
        ladderProgress: 0,
        criticalDamage: 2,
        winRate: 0);

    void AddPlayer(MatchPlayer player)
    {
        State.BattleStats.AddPlayerStat(Balancing, player);
        State.AddEntity(EntityFactory.CreatePlayerEntity(Data, State.CreateEntityId(player.Id), 0, player.Deck, player.InitialSpellData));
        State.AddEntity(EntityFactory.CreateHeroEntity(State.CreateEntityId(player.Id), 0, player.Hero));
        State.GetSystemState<WaveSystemState>().Phase ??= new WaveSystemWavePhase(WavePhaseType.NormalMonster, 600, 0);
    }
}
