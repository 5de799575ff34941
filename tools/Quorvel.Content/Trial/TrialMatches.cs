using Newtonsoft.Json.Linq;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>The result of a measured battle.</summary>
/// <param name="Won">1 or 0; 0.5 if both players lose their last heart at once.</param>
/// <param name="Damage">The damage dealt by the first player's units, by kind.</param>
/// <param name="Races">The result of each race for kills: 1, 0, or 0.5 if nobody won.</param>
sealed record Outcome(float Won, float Minutes, uint Waves, IReadOnlyDictionary<string, float> Damage, IReadOnlyList<float> Races);

/// <summary>Battles between scripted players with the current content.</summary>
sealed class TrialMatches
{
    // Players who survive this long are never beaten.
    const int MaxMinutes = 20;

    // What a player who brews now and then uses in one duel.
    const int SpellStock = 3;

    const int SpellSlots = 3;
    const long EndlessCasts = 999;

    /// <summary>The standard deviation of the rivals' trophies, as a share of the player's.</summary>
    const double BotSpread = 0.07;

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

    /// <param name="config">The configuration of a battle on the world map; null for a duel.</param>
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
            own,
            [own],
            waves,
            new MatchRules { UseUnitRange = true, UseManualPlacement = true, ActivateObjectives = true },
            objectives: [.. configs[config]["Objectives"]!.Select(CreateObjective)],
            playableUnits: configs[config]["PlayableUnits"]?.Select(unit => (string)unit!).ToList());
        return Play(context, board, seed, skill, skill);
    }

    /// <summary>
    /// A duel between two players, middling ones by default. Every second duel repeats the random numbers of the one before with swapped sides, so
    /// that luck favours neither.
    /// </summary>
    /// <param name="favorite">A power-up that the first player chooses whenever it is offered.</param>
    /// <param name="spell">A spell that only the first player has.</param>
    public Outcome PlayDuel(
        IReadOnlyList<string> deck,
        IReadOnlyList<string> rivalDeck,
        float cardLevel,
        long trophies,
        int seed,
        string? favorite = null,
        string? spell = null,
        Skill? skill = null)
    {
        var (id, rivalId) = seed % 2 == 0 ? (HeadlessBattle.Own, Rival) : (Rival, HeadlessBattle.Own);
        var luck = seed / 2;
        var powerUps = GetPowerUps(trophies, trophies > 0, _ => true);
        var own = CreatePlayer(id, deck, cardLevel, luck, powerUps, GetSpells(other => other.DefinitionId == spell));
        var context = new MatchContext(own, [own, CreatePlayer(rivalId, rivalDeck, cardLevel, 0, powerUps)], duelWaves, MatchRules.Duel);
        return Play(context, content.Duels.Config.Board, luck, skill ?? Skill.Middling, Skill.Middling, favorite);
    }

    /// <summary>A duel against the bot that the game creates to match the player.</summary>
    public Outcome PlayAgainstBot(IReadOnlyList<string> deck, float cardLevel, long trophies, Skill skill, int seed)
    {
        var luck = new Random(seed);
        var powerUps = GetPowerUps(trophies, trophies > 0, _ => true);
        var own = CreatePlayer(HeadlessBattle.Own, deck, cardLevel, seed, powerUps, GetSpells(spell => spell.UnlockTrophies <= trophies));
        var botTrophies = (long)luck.GetGaussian(trophies, (float)(trophies * BotSpread));
        var bot = new MatchPlayer(
            MatchPlayer.BotPlayerId,
            MatchPlayer.BOT_ID,
            0,
            DrawBotDeck(botTrophies, trophies, luck),
            HeroData.Trainer,
            powerUps,
            GetSpells(spell => spell.UnlockTrophies <= botTrophies && spell.DefinitionId != "spell_secondChance", EndlessCasts),
            botTrophies,
            own.CriticalDamage,
            winRate: 0.5f);
        var context = new MatchContext(own, [own, bot], duelWaves, MatchRules.Duel);
        return Play(context, content.Duels.Config.Board, seed, skill, skill);
    }

    /// <summary>Follows the game's own rules for its bot: more trophies mean higher card levels, and these allow rarer units.</summary>
    List<UnitCardData> DrawBotDeck(long botTrophies, long trophies, Random luck)
    {
        if (botTrophies < GlobalBotConfig.StartDeckMaxTrophies)
            return [.. BalanceReport.StartDeck.Select(unit => new UnitCardData(unit, 1))];

        var arenas = content.Arenas.Arenas.Where(arena => arena.Value.Trophies <= trophies).Select(arena => arena.Key).ToHashSet();
        var candidates =
            Design.GetAll<UnitDefinition>().Where(unit => unit.IsInitialUnit || arenas.Contains(unit.ArenaUnlockId)).ToList();
        var total = GlobalBotConfig.MinimumTotalCardLevel
            + (MathF.Pow(botTrophies, GlobalBotConfig.BotTrophiesExponent) / GlobalBotConfig.BotTrophiesDivisor);
        var deck = new List<UnitCardData>();
        while (deck.Count < BalanceReport.StartDeck.Length && candidates.Count > 0)
        {
            var level = Math.Clamp((int)((total / BalanceReport.StartDeck.Length) + luck.NextSingle()), 1, content.CardLevels.CriticalDamage.Length);
            var rarest = level switch { <= 2 => UnitRarity.Common, <= 4 => UnitRarity.Rare, <= 6 => UnitRarity.Epic, _ => UnitRarity.Legendary };
            var pool = candidates.FindAll(unit => unit.Rarity <= rarest);
            var unit = pool.Count > 0 ? pool[luck.Next(pool.Count)] : candidates[0];
            deck.Add(new UnitCardData(unit.DefinitionId, level));

            // One unit of each supporting type is enough: the others have to fight.
            candidates.RemoveAll(other => other == unit || (unit.UnitType is UnitType.Debuff or UnitType.Support && other.UnitType == unit.UnitType));
        }

        return deck;
    }

    Outcome Play(MatchContext context, string board, int seed, Skill skill, Skill rivalSkill, string? favorite = null)
    {
        var battle = CreateBattle(context, board);
        var own = context.OwnPlayer.Id;
        var players = context.Players.Select((player, index) => CreateHand(player, new Random((seed * 2) + index))).ToList();
        var races = new List<float>();
        var isRacing = false;
        while (battle.State.IsSimulationRunning && battle.Tick < MaxMinutes * 60 * Config.TickRateInHz)
        {
            battle.Play([.. players.Select(player => player.Decide()).OfType<PlayerAction>()]);
            foreach (var toggle in battle.Messages.OfType<SimulationMessages.FrenzyModeToggledMessage>())
            {
                // Every boss phase begins with the message that frenzy mode is off, even if there was no race.
                if (isRacing && !toggle.IsActive)
                {
                    var winner = battle.State.GetFrenzyModeWinner();
                    races.Add(winner == own.Value ? 1 : winner == context.GetOpponentId().Value ? 0 : 0.5f);
                }

                isRacing = toggle.IsActive;
            }
        }

        var stats = battle.State.BattleStats.GetStatsForPlayer(own);
        return new Outcome(
            battle.Winner == own ? 1 : context.IsPvEBattle || battle.Winner == context.GetOpponentId() ? 0 : 0.5f,
            battle.Tick / (60f * Config.TickRateInHz),
            battle.State.GetCurrentWave(),
            context.OwnPlayer.Deck.ToDictionary(card => card.DefinitionId, card => (float)stats.GetDamageForUnit(card.DefinitionId)),
            races);

        ITrialPlayer CreateHand(MatchPlayer player, Random luck) => player.IsBot
            ? new RivalBot(battle, player.Id, luck)
            : new ScriptedPlayer(battle, player.Id, player.Id == own ? skill : rivalSkill, luck, player.Id == own ? favorite : null);
    }

    List<PowerUpDefinition> GetPowerUps(long trophies, bool isAllowed, Func<PowerUpDefinition, bool> fits) =>
        isAllowed ? [.. Design.GetAll<PowerUpDefinition>().Where(powerUp => powerUp.UnlockTrophies <= trophies && fits(powerUp))] : [];

    /// <summary>The most advanced of the matching spells, as many as there are slots.</summary>
    BattleSpellData[] GetSpells(Func<SpellDefinition, bool> fits, long casts = SpellStock) =>
    [
        .. Design.GetAll<SpellDefinition>().Where(fits).OrderBy(spell => spell.UnlockTrophies).TakeLast(SpellSlots)
            .Select(spell => new BattleSpellData(spell, casts)),
    ];

    /// <param name="cardLevel">Between two levels, a share of the cards has the higher one.</param>
    /// <param name="seed">Used as the player's progress on the ladder, from which the battle derives its random numbers.</param>
    MatchPlayer CreatePlayer(
        PlayerId id, IReadOnlyList<string> deck, float cardLevel, int seed, List<PowerUpDefinition> powerUps, BattleSpellData[]? spells = null)
    {
        var cards = deck.Select((unit, index) => new UnitCardData(unit, (int)(cardLevel + ((index + 0.5f) / deck.Count)))).ToList();
        var criticalDamage = content.GetConstant("battleSettings", "minBaseCriticalHitFactor")
            + cards.Sum(card => content.CardLevels.CriticalDamage[card.CardLevel - 1]);
        return new MatchPlayer(
            id, id, 0, cards, HeroData.Trainer, powerUps, spells ?? [], seed, (Fix64)(float)criticalDamage, 0);
    }

    static BattleObjective CreateObjective(JToken objective)
    {
        BattleObjective result = (string)objective["$type"]! switch
        {
            nameof(KillMonstersObjective) => new KillMonstersObjective
            {
                MonsterId = (string?)objective["MonsterId"] ?? "",
                MonsterCategory = Enum.Parse<MonsterCategory>((string?)objective["MonsterCategory"] ?? nameof(MonsterCategory.Invalid)),
            },
            nameof(SpawnUnitObjective) => new SpawnUnitObjective(),
            nameof(SellUnitsObjective) => new SellUnitsObjective(),
            nameof(SurviveSecondsObjective) => new SurviveSecondsObjective(),
            _ => new MergeUnitsObjective(),
        };
        result.RequiredAmount = (int)objective["RequiredAmount"]!;
        result.ManaReward = (int)objective["ManaReward"]!;
        return result;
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
