using Newtonsoft.Json.Linq;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>How a measured battle ended.</summary>
/// <param name="Won">1 or 0, and a half when both lose their last heart at once.</param>
/// <param name="Damage">Of the first player's units, by kind.</param>
sealed record Outcome(float Won, float Minutes, uint Waves, IReadOnlyDictionary<string, float> Damage);

/// <summary>Battles between scripted players on the content as it is written at present.</summary>
sealed class TrialMatches
{
    // Who is not beaten by then is not beaten at all.
    const int MaxMinutes = 20;

    // What a player who brews now and then spends in one duel.
    const int SpellStock = 3;

    static readonly PlayerId Rival = new("RIVAL");

    readonly GameContent content;
    readonly ContentPack pack;
    readonly SortedDictionary<string, List<BehaviorModel>> behaviors = BehaviorBook.Write();
    readonly Dictionary<string, JObject> configs;
    readonly IReadOnlyList<WaveDefinition> duelWaves;

    public TrialMatches(GameContent content)
    {
        this.content = content;
        pack = new ContentPack(content, new Faults());
        configs = content.Battles.CreateConfigs(pack);
        Design = HeadlessGameDesign.Load(PackedAssets.WriteGameDesign(pack.Records)).Result;
        duelWaves = [.. Design.GetAll<WaveDefinition>().OrderBy(wave => wave.Index)];
    }

    public GameDefinitionModel Design { get; }

    /// <param name="config">Of a battle on the world map; none for a duel.</param>
    public (string Board, IReadOnlyList<WaveDefinition> Waves) GetPlace(string? config)
    {
        if (config is null)
            return (content.Duels.Config.Board, duelWaves);

        var match = configs[config];
        return (((string)match["BattlefieldOwn"]!)[1..], [.. match["Waves"]!.Select(CreateWave)]);
    }

    public HeadlessBattle CreateBattle(MatchContext context, string board) =>
        new(Design, behaviors, new BoardGeometry(content.Boards[board]), context);

    public Outcome PlayBattle(
        string config, IReadOnlyList<string> deck, float cardLevel, long trophies, bool usesPowerUps, Skill skill, int seed)
    {
        var (board, waves) = GetPlace(config);
        var own = CreatePlayer(HeadlessBattle.Own, deck, cardLevel, seed, GetPowerUps(trophies, usesPowerUps, powerUp => powerUp.IsPvE));
        var context = new MatchContext(
            null, 0, 0, own, [own], null, [], false, waves,
            useUnitRange: true, useSpells: false, useManualPlacement: true,
            playableUnits: configs[config]["PlayableUnits"]?.Select(unit => (string)unit!).ToList());
        return Play(context, board, seed, skill);
    }

    /// <summary>
    /// Between middling players. Every second duel has the luck of the one before, seen from the other side: so it favours nobody.
    /// </summary>
    /// <param name="favorite">The power-up that the first player takes whenever he can.</param>
    /// <param name="spell">What only the first player has.</param>
    public Outcome PlayDuel(
        IReadOnlyList<string> deck,
        IReadOnlyList<string> rivalDeck,
        float cardLevel,
        long trophies,
        int seed,
        string? favorite = null,
        string? spell = null)
    {
        var (id, rivalId) = seed % 2 == 0 ? (HeadlessBattle.Own, Rival) : (Rival, HeadlessBattle.Own);
        var luck = seed / 2;
        var powerUps = GetPowerUps(trophies, trophies > 0, _ => true);
        var own = CreatePlayer(id, deck, cardLevel, luck, powerUps, spell);
        var context = new MatchContext(
            null, 0, 0, own, [own, CreatePlayer(rivalId, rivalDeck, cardLevel, 0, powerUps)], null, [], false, duelWaves,
            useUnitRange: false, useSpells: true, useManualPlacement: false);
        return Play(context, content.Duels.Config.Board, luck, Skill.Middling, favorite);
    }

    Outcome Play(MatchContext context, string board, int seed, Skill skill, string? favorite = null)
    {
        var battle = CreateBattle(context, board);
        var own = context.OwnPlayer.Id;
        var players = context.Players.Select((player, index) =>
            new ScriptedPlayer(battle, player.Id, skill, new Random((seed * 2) + index), player.Id == own ? favorite : null)).ToList();
        while (battle.State.IsSimulationRunning && battle.Tick < MaxMinutes * 60 * Config.TickRateInHz)
            battle.Play([.. players.Select(player => player.Decide()).OfType<PlayerAction>()]);

        var stats = battle.State.BattleStats.GetStatsForPlayer(own);
        return new Outcome(
            battle.Winner == own ? 1 : context.IsPvEBattle || battle.Winner == context.GetOpponentId() ? 0 : 0.5f,
            battle.Tick / (60f * Config.TickRateInHz),
            battle.State.GetCurrentWave(),
            context.OwnPlayer.Deck.ToDictionary(card => card.DefinitionId, card => (float)stats.GetDamageForUnit(card.DefinitionId)));
    }

    List<PowerUpDefinition> GetPowerUps(long trophies, bool isAllowed, Func<PowerUpDefinition, bool> fits) =>
        isAllowed ? [.. Design.GetAll<PowerUpDefinition>().Where(powerUp => powerUp.UnlockTrophies <= trophies && fits(powerUp))] : [];

    /// <param name="cardLevel">Between two levels, half of the cards have the higher one.</param>
    /// <param name="seed">The battle's luck hangs on what the player has on the ladder.</param>
    MatchPlayer CreatePlayer(
        PlayerId id, IReadOnlyList<string> deck, float cardLevel, int seed, List<PowerUpDefinition> powerUps, string? spell = null)
    {
        var cards = deck.Select((unit, index) => new UnitCardData(unit, (int)(cardLevel + ((index + 0.5f) / deck.Count)))).ToList();
        BattleSpellData[] spells = spell is null ? [] : [new(Design.Get<SpellDefinition>(spell), SpellStock)];
        var criticalDamage = content.GetConstant("battleSettings", "minBaseCriticalHitFactor")
            + cards.Sum(card => content.CardLevels.CriticalDamage[card.CardLevel - 1]);
        return new MatchPlayer(
            id, id, 0, cards, HeroData.Trainer, powerUps, spells, seed, (Fix64)(float)criticalDamage, 0);
    }

    WaveDefinition CreateWave(JToken wave, int index)
    {
        var definition = new WaveDefinition($"wave_{index}");
        var warmup = wave["Warmup"]!;
        definition.Update(
            index,
            (int)wave["BaseMana"]!,
            (int)wave["BaseBossHitPoints"]!,
            [.. wave["PossibleBosses"]!.Select(boss => (string)boss["MonsterId"]!)],
            0,
            [.. wave["Monsters"]!.Select(spawn => new SpawnMonstersWaveEvent(
                (int)spawn["SecondsSinceStart"]!,
                Design.Get<MonsterDefinition>((string)spawn["MonsterInfo"]!["MonsterId"]!),
                (int)spawn["BaseHealth"]!,
                (byte)spawn["PathId"]!,
                (int)spawn["MonsterAmount"]!,
                (float)spawn["SecondsBetweenMonsters"]!)).OrderBy(spawn => spawn.SecondsSinceWaveStart)],
            new WarmupConfig((float)warmup["StartDelay"]!, (float)warmup["SkippableDuration"]!, (int)warmup["SkipManaReward"]!),
            (float)wave["RestDuration"]!,
            (bool)wave["WaitForAllMonstersDead"]!);
        return definition;
    }
}
