namespace Quorvel.Simulation.Tests;

/// <summary>A complete battle with all systems, run tick by tick as in the game. Unexpected warnings and errors fail the test.</summary>
sealed class PlayedBattle : IDisposable
{
    readonly LogRecorder log = new() { Wants = level => level >= LogLevel.Warning };
    readonly BattleSimulation simulation;

    public PlayedBattle(TestBattle battle)
    {
        Battle = battle;
        simulation = battle.CreateSimulation();
        battle.Frame = simulation.CreateInitialFrame();
        Assert.Silent(log.Lines);
    }

    public TestBattle Battle { get; }
    public SimulationState State => Battle.State;
    public uint Tick => Battle.Frame.Tick;
    public PlayerEntity Own => Battle.GetPlayer(TestBattle.Own);
    public PlayerEntity Bot => Battle.GetPlayer(TestBattle.Bot);

    /// <summary>All messages so far, each with its tick.</summary>
    public List<(uint Tick, IMessage Message)> Messages { get; } = [];

    /// <summary>The phases so far, each with its first tick: "0 PlayerIntroduction, 0 Warmup".</summary>
    public string Phases => string.Join(", ", Messages
        .Where(entry => entry.Message is SimulationMessages.WavePhaseStartedMessage)
        .Select(entry => $"{entry.Tick} {((SimulationMessages.WavePhaseStartedMessage)entry.Message).Phase.Type}"));

    public IEnumerable<T> Heard<T>() => Messages.Select(entry => entry.Message).OfType<T>();

    public void Play(int ticks)
    {
        for (var i = 0; i < ticks; i++)
            Do();
    }

    /// <summary>Runs the battle up to the first tick of the phase.</summary>
    public void PlayUntil(WavePhaseType phase)
    {
        for (var i = 0; State.GetCurrentWavePhase() != phase; i++)
        {
            Assert.True(i < 10000, $"The battle never reached {phase}: {Phases}");
            Do();
        }
    }

    /// <summary>Runs one tick with these commands. Nothing may be logged.</summary>
    public void Do(params Func<uint, PlayerAction>[] commands) => Assert.Equal("", PlayTick(commands));

    /// <summary>Runs one tick with these commands and returns what is logged.</summary>
    public string Refuse(params Func<uint, PlayerAction>[] commands) => PlayTick(commands);

    /// <summary>Gives all players mana that they can spend in the next tick.</summary>
    public void GiveMana(int amount)
    {
        foreach (var player in State.Players)
            player.GetComponent<ManaComponent>()!.Pay(Battle.Frame, -amount);
    }

    /// <summary>The number of bytes allocated in the given number of ticks.</summary>
    public long MeasureMemory(int ticks) => Memory.TakenBy(ticks, () =>
    {
        simulation.Tick(Battle.Frame, useSimulationBuffer: false);
        Battle.Frame.Tick++;
    });

    public static void Hurt(IEntity entity, float damage) => entity.AddModifier(
        new DamageValueModifier(0, EntityId.Invalid, ModifierTag.Damage, (Fix64)damage, false, DamageType.Regular));

    public void Dispose() => log.Dispose();

    string PlayTick(Func<uint, PlayerAction>[] commands)
    {
        foreach (var command in commands)
            Battle.Frame.AddAction(command(Tick));

        var state = simulation.Tick(Battle.Frame, useSimulationBuffer: false);
        Messages.AddRange(state.SimulationMessages.Select(message => (Tick, message)));
        state.ClearSimulationMessages();
        Battle.Frame = new SimulationFrame(Tick + 1, state);

        var lines = string.Join('\n', log.Lines);
        log.Lines.Clear();
        return lines;
    }
}

/// <summary>Shortcuts for creating the definitions of a battle.</summary>
static class Design
{
    /// <summary>The minimal graph of a monster, which removes it when it is dead.</summary>
    public const string Mortal = "1 Start; 2 IsDead; 3 Destroy; 1:0>2:0, 2:0>3:0";

    /// <summary>A wave that lasts longer than any test, unless specified otherwise.</summary>
    public static WaveDefinition Wave(
        IReadOnlyList<WaveEvent>? events = null,
        string? boss = null,
        float seconds = 1000,
        WarmupConfig warmup = default,
        bool waitsForAll = false,
        int frenzyKills = 0,
        int bossHealth = 0)
    {
        var wave = new WaveDefinition("wave");
        wave.Update(1, 10, bossHealth, boss is null ? [] : [boss], frenzyKills, events ?? [], warmup, seconds, waitsForAll);
        return wave;
    }

    public static MonsterDefinition Monster(this GameDefinitionModel definitions, string id = "monster_regular") =>
        definitions.GetOrCreate<MonsterDefinition>(id);

    public static PowerUpDefinition PowerUp(
        this GameDefinitionModel definitions,
        string id,
        int unlockWave = -1,
        bool isTemporary = false,
        string variable = "x",
        params float[] levels)
    {
        var powerUp = definitions.GetOrCreate<PowerUpDefinition>(id);
        powerUp.Update(
            0, unlockWave, isTemporary, true, [.. levels.Select((value, i) => new PowerUpLevel(i + 1, new() { [variable] = (Fix64)value }))]);
        return powerUp;
    }

    public static BattleSpellData Spell(
        this GameDefinitionModel definitions, string id, long amount, int cooldown = 10, int unlockWave = -1, bool isBossPhaseOnly = false)
    {
        var spell = definitions.GetOrCreate<SpellDefinition>(id);
        spell.Update(SpellRarity.Common, cooldown, unlockWave, isBossPhaseOnly, 0, 0, [], new RecipeComponent(default, []));
        return new BattleSpellData(spell, amount);
    }
}
