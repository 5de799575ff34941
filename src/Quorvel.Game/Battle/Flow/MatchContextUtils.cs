using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.Tutorials;

namespace Quorvel.Battle;

/// <summary>Creates the context of a match: the players with their decks, and the waves.</summary>
public sealed class MatchContextUtils(
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IPlayersDataProvider playerProvider,
    IArenaLadderDataProvider arenaLadderDataProvider,
    IPveLadderDataProvider pveLadderDataProvider,
    IUnitsDataProvider unitsDataProvider,
    IDeckDataProvider deckDataProvider,
    ISpellDataProvider spellDataProvider,
    ITutorialDataProvider tutorialDataProvider,
    BotPlayerFactory botPlayerFactory)
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Battle);

    public MatchContext CreateMatchContextWithoutOpponent(MatchConfig config) => CreateMatchContext(null, config, null);

    /// <param name="opponent">If null, a battle that needs an opponent is played against the bot.</param>
    public MatchContext CreateMatchContext(IMatch? match, MatchConfig config, MatchPlayer? opponent, DateTime? matchStart = null)
    {
        var ownPlayer = CreateOwnPlayer(config.IsPveBattle);
        List<MatchPlayer> players = [ownPlayer];
        if (opponent is not null)
            players.Add(opponent);
        else if (!config.IsPveBattle)
            players.Add(botPlayerFactory.CreateBotPlayer(ownPlayer));
        logger.Info(string.Create(
            CultureInfo.InvariantCulture,
            $"Creating MatchContext with {players.Count} Players: {string.Join(',', players.Select(player => player.Id.Value ?? "NULL"))}"));

        return new MatchContext(
            ownPlayer,
            players,
            config.Waves.Length > 0 ? CreateWavesFromConfig(config.Waves) : GetSharedWaves(),
            new MatchRules
            {
                UseUnitRange = config.UseUnitRange,
                UseSpells = config.UseSpells,
                UseManualPlacement = config.UseManualPlacement,
                // A tutorial that is already finished won't enable them any more.
                ActivateObjectives = config.ActivateObjectives || tutorialDataProvider.IsTutorialFinished(config.TutorialKey),
            },
            match: match,
            matchStart: matchStart,
            pvELevel: config.PvELevel,
            difficulty: config.Difficulty,
            objectives: config.Objectives,
            customBalancingValues: config.CustomBalancingValues,
            tutorialKey: config.TutorialKey,
            // The player may replay the battle with other units: if the deck contains none of these, all are playable.
            playableUnits: [.. config.PlayableUnits.Intersect(ownPlayer.Deck.Select(card => card.DefinitionId))]);
    }

    /// <summary>Both players have the same hero.</summary>
    internal static HeroData CreateDummyHeroData() => HeroData.Trainer;

    MatchPlayer CreateOwnPlayer(bool isPve)
    {
        var own = playerProvider.GetOwnPlayer();
        var trophies = arenaLadderDataProvider.GetLadderProgress().CurrentProgress;
        return new MatchPlayer(
            playerProvider.GetOwnPlayerId(),
            playerProvider.GetPlayerDisplayName() ?? "",
            playerProvider.GetPlayerPortraitId(),
            CreatePlayerDeck(),
            CreateDummyHeroData(),
            GetPlayerAvailablePowerUps(trophies, isPve),
            CreatePlayerSpellCollection(),
            trophies,
            unitsDataProvider.GetCriticalDamageAmount(),
            own.PvPMatchesPlayed == 0 ? 1 : (float)own.MatchesWon / own.PvPMatchesPlayed);
    }

    List<UnitCardData> CreatePlayerDeck() => deckDataProvider.GetDeck().GetOccupiedSlots()
        .ConvertAll(unit => new UnitCardData(unit.DefinitionId, unitsDataProvider.GetUnit(unit)!.Level));

    List<PowerUpDefinition> GetPlayerAvailablePowerUps(long trophies, bool isPve)
    {
        var areUnlocked = isPve ? pveLadderDataProvider.IsPvePowerUpsUnlocked() : trophies != 0;
        return areUnlocked
            ? [.. gameDefinitionDataProvider.GetAll<PowerUpDefinition>().Where(powerUp => powerUp.UnlockTrophies <= trophies && (powerUp.IsPvE || !isPve))]
            : [];
    }

    List<BattleSpellData> CreatePlayerSpellCollection()
    {
        var spells = new List<BattleSpellData>();
        for (var slot = 0; slot < spellDataProvider.MaxSpellSlots; slot++)
        {
            if (spellDataProvider.GetEquippedSpell(slot) is { } spell)
                spells.Add(new BattleSpellData(spell, spellDataProvider.GetAvailableAmount(spell)));
        }

        return spells;
    }

    List<WaveDefinition> GetSharedWaves() => [.. gameDefinitionDataProvider.GetAll<WaveDefinition>().OrderBy(wave => wave.Index)];

    List<WaveDefinition> CreateWavesFromConfig(MatchConfig.WaveConfig[] configs)
    {
        var waves = new List<WaveDefinition>(configs.Length);
        for (var i = 0; i < configs.Length; i++)
        {
            var config = configs[i];
            var wave = new WaveDefinition(string.Create(CultureInfo.InvariantCulture, $"wave_{i}"));
            wave.Update(
                i,
                config.BaseMana,
                config.BaseBossHitPoints,
                [.. (config.PossibleBosses ?? []).Select(boss => boss.MonsterId)],
                frenzyModeRequiredKills: 0,
                [.. (config.Monsters ?? []).Select(CreateSpawn).OrderBy(spawn => spawn.SecondsSinceWaveStart)],
                config.Warmup,
                config.RestDuration,
                config.WaitForAllMonstersDead);
            waves.Add(wave);
        }

        return waves;
    }

    SpawnMonstersWaveEvent CreateSpawn(MatchConfig.MonsterSpawn spawn) => new(
        spawn.SecondsSinceStart,
        gameDefinitionDataProvider.Get<MonsterDefinition>(spawn.MonsterInfo.MonsterId),
        spawn.BaseHealth,
        spawn.PathId,
        spawn.MonsterAmount,
        spawn.SecondsBetweenMonsters);
}
