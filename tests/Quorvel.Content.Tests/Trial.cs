using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;
using Quorvel.Simulation;

namespace Quorvel.Content.Tests;

/// <summary>
/// A duel with the game's own content in which nobody can lose. Records everything observed on the own side: "unit_archer has AttackSpeed of
/// fx_bell_cheer", "monster_ratRegular shows vfx_burn", "monster_bossTamer leaps".
/// </summary>
sealed class Trial : IDisposable
{
    static readonly string Root = Repository.FindRoot(AppContext.BaseDirectory);
    static readonly GameContent Content = Repository.LoadContent(Root);
    static readonly SortedDictionary<string, List<BehaviorModel>> Behaviors = BehaviorBook.Write();

    static readonly GameDefinitionModel Design =
        HeadlessGameDesign.Load(new PackedAssets(Content, new Faults())[PackedAssets.GameDesign]).Result;

    // Farther than any monster walks in a tick.
    static readonly Fix64 Leap = (Fix64)0.05f;

    readonly LogRecorder log = new() { Wants = level => level >= LogLevel.Warning };
    readonly Dictionary<EntityId, Fix64> positions = [];

    /// <param name="hasRival">Without a rival, it is a battle of the world map.</param>
    public Trial(string[] deck, TrialWave[] waves, string? powerUp = null, string? spell = null, bool hasRival = true)
    {
        CheatStates.UnlimitedHearts = true;
        var own = CreatePlayer(HeadlessBattle.Own);
        MatchPlayer[] players = hasRival ? [own, CreatePlayer(MatchPlayer.BotPlayerId)] : [own];
        Battle = new HeadlessBattle(
            Design,
            Behaviors,
            new BoardGeometry(Content.Boards["board_duel"]),
            new MatchContext(own, players, [.. waves.Select(CreateWave)], MatchRules.Duel));

        MatchPlayer CreatePlayer(PlayerId id) => new(
            id,
            id,
            0,
            [.. deck.Select(unit => new UnitCardData(unit, 1))],
            new HeroData("hero_trainer", 0, 36, (Fix64)0.03f, 1),
            powerUp is null ? [] : [Design.Get<PowerUpDefinition>(powerUp)],
            spell is null ? [] : [new BattleSpellData(Design.Get<SpellDefinition>(spell), 9)],
            ladderProgress: 1000,
            criticalDamage: 1,
            winRate: 0);
    }

    public HeadlessBattle Battle { get; }
    public HashSet<string> Seen { get; } = [];
    public IEnumerable<string> Complaints => log.Lines;
    public IEnumerable<UnitEntity> Units => OwnOnes(Battle.State.Units);
    public IEnumerable<MonsterEntity> Monsters => OwnOnes(Battle.State.Monsters);

    /// <summary>At card level 1.</summary>
    public static float GetStat(string unit, string stat) => Content.Units.Units[unit].Stats[stat].Base;

    /// <summary>At its first level; 0 without a power-up.</summary>
    public static float GetPowerUpValue(string? powerUp) => powerUp is null ? 0 : Content.PowerUps[powerUp].Levels[0];

    public static float GetSpellValue(string spell, string variable) => Content.Spells[spell].Variables[variable];

    /// <summary>0 if the monster hasn't been hit.</summary>
    public float GetFirstHit(int monster) =>
        (float)(Monsters.ElementAt(monster).Health.Modifiers.OfType<DamageValueModifier>().FirstOrDefault()?.Value ?? Fix64.Zero);

    public void Dispose()
    {
        CheatStates.UnlimitedHearts = false;
        log.Dispose();
    }

    /// <summary>Adds the unit to both boards, as effects on the rival need a target there.</summary>
    public void Place(string unitId, int slot, int mergeRank = 1)
    {
        foreach (var player in Battle.Context.Players)
        {
            Battle.State.AddEntity(EntityFactory.CreateUnitEntity(
                Battle.Balancing, Battle.Data, Battle.Board, Battle.State, player.Id, Battle.Tick, unitId, cardLevel: 1, mergeRank, manaPowerUp: 1,
                position: Battle.Board.GetUnitPositions(player.Id)[slot], recordCreation: true, changeContext: null));
        }
    }

    public void Play(float seconds, params PlayerAction[] commands)
    {
        var ticks = (int)(seconds * Config.TickRateInHz);
        for (var i = 0; i < ticks; i++)
        {
            Battle.Play(i == 0 ? commands : []);
            TakeNotes();
        }
    }

    public void PlayUntil(WavePhaseType phase)
    {
        for (var i = 0; Battle.State.GetCurrentWavePhase() != phase; i++)
        {
            Assert.True(i < 9000, $"The battle never reached {phase}: {string.Join('\n', log.Lines)}");
            Play(1f / Config.TickRateInHz);
        }
    }

    static IEnumerable<T> OwnOnes<T>(IEnumerable<T> entities) where T : IEntity =>
        entities.Where(entity => entity.OwnerId == HeadlessBattle.Own);

    static WaveDefinition CreateWave(TrialWave wave, int index)
    {
        var definition = new WaveDefinition(index.ToString(CultureInfo.InvariantCulture));
        List<WaveEvent> events = [new SetMonsterBaseHealth(0, wave.Health)];
        if (wave.Monster is not null)
            events.Add(new SpawnMonstersWaveEvent(0, Design.Get<MonsterDefinition>(wave.Monster), wave.Health, 0, wave.Amount, 0.5f));
        if (wave.FrenzyKills > 0)
            events.Add(new ToggleFrenzyMode(1, true));
        definition.Update(
            index, 20, wave.BossHealth, wave.Boss is null ? [] : [wave.Boss], wave.FrenzyKills, events, default, wave.Seconds, false);
        return definition;
    }

    void TakeNotes()
    {
        foreach (var message in Battle.Messages)
        {
            switch (message)
            {
                case SimulationMessages.VisualEffectMessage effect when effect.EntityId.PlayerId == HeadlessBattle.Own:
                    Seen.Add($"{Battle.State.GetEntity(effect.EntityId)?.DefinitionId} shows {effect.VisualEffect.EffectId}");
                    break;
                case SimulationMessages.VisualEffectMessage effect:
                    Seen.Add($"shows {effect.VisualEffect.EffectId}");
                    break;
                case SimulationMessages.TriggerSpellAnimationMessage spell:
                    Seen.Add($"casts {spell.DefinitionId}");
                    break;
                case SimulationMessages.PowerUpShieldChangedMessage shield when shield.PlayerId == HeadlessBattle.Own:
                    Seen.Add("turns the shield");
                    break;
            }
        }

        IEntity[] entities =
            [.. Monsters, .. Units, .. OwnOnes(Battle.State.PathEffects), Battle.State.GetPlayerEntity(HeadlessBattle.Own)!];
        foreach (var entity in entities)
        {
            Seen.Add(entity.DefinitionId);
            foreach (var modifier in entity.GetAllComponents().SelectMany(component => component.Modifiers))
            {
                Seen.Add(modifier is ValueModifier<Fix64> { Tag: ModifierTag.Mana } mana
                    ? $"{entity.DefinitionId} gets {mana.Value} mana"
                    : $"{entity.DefinitionId} has {modifier.Tag} of {modifier.Group}");
            }
        }

        foreach (var unit in Units)
            Seen.Add($"{unit.DefinitionId} of rank {unit.MergeRank}");
        foreach (var monster in Monsters)
        {
            if (positions.TryGetValue(monster.EntityId, out var before) && Fix64.Abs(monster.Position - before) > Leap)
                Seen.Add(monster.Position > before ? $"{monster.DefinitionId} leaps" : $"{monster.DefinitionId} is thrown back");
            positions[monster.EntityId] = monster.Position;
        }
    }
}

/// <summary>What appears in a wave of a trial.</summary>
sealed record TrialWave(
    float Seconds, string? Monster =
        "monster_ratRegular", int Amount = 10, int Health = 100_000, string? Boss = null, int BossHealth = 1_000_000, int FrenzyKills = 0);
