using System.Globalization;

namespace Quorvel.Simulation.Tests;

/// <summary>
/// A complete battle with bosses and power-ups in which both players follow a few simple rules. It runs like those in the game: either in
/// place, or with frames that can be replayed when a command arrives late.
/// </summary>
sealed class ScriptedBattle
{
    readonly TestBattle battle;
    readonly BattleSimulation simulation;
    readonly RingBuffer? buffer;
    uint rollbackStart;

    public ScriptedBattle(bool useRollback = false)
    {
        battle = new TestBattle(waves: [.. Enumerable.Range(1, 60).Select(CreateWave)], powerUps: [.. "haste luck might".Split(' ').Select(CreatePowerUp)]);
        battle.Definitions.GetOrCreate<MonsterDefinition>("monster_regular").Update(MonsterCategory.Regular, 1, 1, 1, 10, new() { ["heart_damage"] = 1 });
        battle.Definitions.GetOrCreate<MonsterDefinition>("boss").Update(MonsterCategory.Boss, 1, Fix64.Half, 5, 50, new() { ["heart_damage"] = 2 });
        foreach (var powerUp in battle.Context.OwnPlayer.AvailablePowerUps)
            battle.Definitions.GetOrCreate<PowerUpDefinition>(powerUp.DefinitionId).Update(0, -1, false, true, powerUp.PowerUpLevels);

        battle.AddGraphsOfAFight(GraphPatterns.Splash);
        battle.AddGraph("haste", GraphPatterns.StandingOrder);
        battle.AddGraph("ability_hero_trainer", "1 Start; 2 Destroy; 1:0>2:0");

        simulation = battle.CreateSimulation();
        Frame = simulation.CreateInitialFrame();
        buffer = useRollback ? new RingBuffer(Config.MaxRollBackTicks) : null;
        buffer?.Push(Frame);
    }

    public SimulationFrame Frame { get; set; }
    public SimulationState State => Frame.State;

    /// <summary>Accepts a command for the current tick or, with rollback, for one up to two seconds ago.</summary>
    public void Command(PlayerAction action)
    {
        var frame = buffer?.Get(action.Tick) ?? Frame;
        frame.AddAction(action, mayHaveAnotherPast: buffer is not null);
        rollbackStart = Math.Min(rollbackStart, frame.Tick);
    }

    public void Tick()
    {
        if (buffer is not null)
        {
            for (var tick = rollbackStart; tick < Frame.Tick; tick++)
                buffer.Get(tick + 1)!.SetState(simulation.Tick(buffer.Get(tick)!, useSimulationBuffer: true));
        }

        var state = simulation.Tick(Frame, useSimulationBuffer: buffer is not null);
        state.ClearSimulationMessages();
        Frame = new SimulationFrame(Frame.Tick + 1, state);
        buffer?.Push(Frame);
        rollbackStart = Frame.Tick;
    }

    /// <summary>The battle's statistics in one line, which show whether the rules have changed.</summary>
    public string Summary
    {
        get
        {
            var players = State.Players.Select(player =>
            {
                var stats = State.BattleStats.GetStatsForPlayer(player.OwnerId);
                return $"{stats.GetTotalSpawnedUnits()} units, {stats.GetTotalUnitMerges()} merges, {stats.GetUnitsSold()} sales, "
                    + $"{player.GetComponent<ManaComponent>()!.Value} mana, {stats.GetTotalKilledMonsters()} kills, {stats.GetTotalDamage()} damage";
            });
            return string.Create(
                CultureInfo.InvariantCulture,
                $"{Frame.Tick}: wave {State.GetCurrentWave()} {State.GetCurrentWavePhase()}, {State.LastEntityId} entities, {string.Join("; ", players)}");
        }
    }

    /// <summary>Issues the commands of both players, five times a second.</summary>
    public List<PlayerAction> CommandPlayers()
    {
        var commands = new List<PlayerAction>();
        if (Frame.Tick % 6 != 0)
            return commands;

        foreach (var player in State.Players)
        {
            if (Decide(player.OwnerId) is { } command)
                commands.Add(command);
        }

        commands.ForEach(Command);
        return commands;
    }

    public void PlayUntil(Func<bool> isReached)
    {
        while (!isReached())
        {
            Assert.True(State.IsSimulationRunning && Frame.Tick < 100_000, Summary);
            CommandPlayers();
            Tick();
        }
    }

    /// <summary>A simple strategy. In this order: choose a power-up, use the hero's ability, sell a unit of high rank, buy, merge.</summary>
    PlayerAction? Decide(PlayerId playerId)
    {
        var player = State.GetPlayerEntity(playerId)!;
        if (State.GetCurrentWavePhase() == WavePhaseType.PowerUpSelection)
        {
            return player.PowerUpData.IsValid && !player.SelectedPowerUpIds.ContainsKey(State.GetCurrentWave())
                ? new PowerUpSelectionAction(playerId, Frame.Tick, State.GetCurrentWave(), player.PowerUpData.RandomPowerUpsForWave![0])
                : null;
        }

        if (!State.IsPlayPhase())
            return null;

        if (State.GetHeroEntity(playerId) is { } hero && hero.Morale == hero.MaxMorale)
            return new UseHeroAbilityAction(playerId, Frame.Tick);

        if (State.Units.FirstOrDefault(unit => unit.OwnerId == playerId && unit.MergeRank > 2) is { } veteran)
            return new SellUnitAction(playerId, veteran.EntityId, Frame.Tick);

        if (battle.Data.HasFreeUnitPosition(State, playerId) && player.GetMana() >= player.GetFinalUnitCost(battle.Data))
        {
            var next = battle.Context.GetPlayer(playerId)!.Deck[State.GetNextUnitSpawnIndex(playerId)].DefinitionId;
            return new SpawnUnitAction(playerId, Frame.Tick, next, UnitPosition.UndefinedBoardPosition, -1);
        }

        if (State.Units.Count(unit => unit.OwnerId == playerId) < 7)
            return null;

        foreach (var start in State.Units)
        {
            foreach (var end in State.Units)
            {
                if (start.OwnerId == playerId && end.OwnerId == playerId && battle.Data.AreUnitsMergeable(start, end, logError: false))
                    return new MergeUnitsAction(playerId, Frame.Tick, start.EntityId, start.Position, end.EntityId, end.Position);
            }
        }

        return null;
    }

    static WaveDefinition CreateWave(int number)
    {
        var health = 10 + number;
        var wave = new WaveDefinition($"{number}");
        wave.Update(
            number,
            5,
            health,
            number % 3 == 0 ? ["boss"] : [],
            5,
            [
                new SetMonsterBaseHealth(0, health),
                new SpawnMonstersWaveEvent(0, new MonsterDefinition("monster_regular"), health, 0, 10, 0.25f),
                new ToggleFrenzyMode(1, true),
            ],
            new WarmupConfig(0, 1, 10),
            2,
            false);
        return wave;
    }

    static PowerUpDefinition CreatePowerUp(string id)
    {
        var powerUp = new PowerUpDefinition(id);
        powerUp.Update(0, -1, false, true, [.. Enumerable.Range(1, 5).Select(level => new PowerUpLevel(level, new() { ["attack_speed_buff"] = (Fix64)(0.125f * level) }))]);
        return powerUp;
    }
}
