using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A match on a game server. Offline battles have none.</summary>
public interface IMatch
{
    string Id { get; }
}

/// <summary>The rules that are configured per battle. <see cref="MatchContext"/> derives the others from the players.</summary>
public sealed record MatchRules
{
    /// <summary>Duels allow spells. Units have unlimited range, and new ones get a random slot.</summary>
    public static readonly MatchRules Duel = new() { UseSpells = true };

    /// <summary>Whether units are limited to their attack range. Otherwise their range is unlimited.</summary>
    public bool UseUnitRange { get; init; }

    public bool UseSpells { get; init; }

    /// <summary>Whether players choose the slots of new units.</summary>
    public bool UseManualPlacement { get; init; }

    /// <summary>Whether progress on objectives counts from the start.</summary>
    public bool ActivateObjectives { get; init; }
}

/// <summary>The setup of a battle: players, waves, rules and the salt of its random numbers. Equal contexts and equal actions give equal battles on every device.</summary>
public sealed class MatchContext
{
    readonly List<MatchPlayer> players;

    /// <param name="players">In any order.</param>
    public MatchContext(
        MatchPlayer ownPlayer,
        IEnumerable<MatchPlayer> players,
        IReadOnlyList<WaveDefinition> waves,
        MatchRules rules,
        IMatch? match = null,
        DateTime? matchStart = null,
        int pvELevel = 0,
        int difficulty = 0,
        IReadOnlyList<BattleObjective>? objectives = null,
        IMatchCustomBalancingValues? customBalancingValues = null,
        TutorialKeys tutorialKey = TutorialKeys.None,
        IReadOnlyList<string>? playableUnits = null)
    {
        this.players = [.. players.OrderBy(player => player.Id)];
        OwnPlayer = ownPlayer;
        Waves = waves;
        Rules = rules;
        Match = match;
        MatchStart = matchStart;
        PvELevel = pvELevel;
        Difficulty = difficulty;
        Objectives = objectives ?? [];
        CustomBalancingValues = customBalancingValues;
        TutorialKey = tutorialKey;
        PlayableUnits = playableUnits;

        UsePowerUps = this.players.TrueForAll(player => player.AvailablePowerUps.Count > 0);
        UseSmartMerge = !IsPvEBattle;
        UseFiniteWaves = IsPvEBattle;
        RandomSalt = CreateSalt();
        CoreLogger.Log(string.Create(CultureInfo.InvariantCulture, $"Generated MatchContext salt: {RandomSalt}"));
    }

    /// <summary>One in a PvE battle, two in a PvP battle, ordered by id.</summary>
    public IReadOnlyList<MatchPlayer> Players => players;

    /// <summary>The player on this device.</summary>
    public MatchPlayer OwnPlayer { get; }

    public IMatch? Match { get; private set; }

    /// <summary>The common start time of a battle against a remote player.</summary>
    public DateTime? MatchStart { get; }

    public int PvELevel { get; }
    public int Difficulty { get; }
    public long RandomSalt { get; }

    public MatchRules Rules { get; }
    public bool UseUnitRange => Rules.UseUnitRange;
    public bool UseSpells => Rules.UseSpells;
    public bool UseManualPlacement => Rules.UseManualPlacement;
    public bool ActivateObjectives => Rules.ActivateObjectives;

    /// <summary>True if power-ups are available to every player.</summary>
    public bool UsePowerUps { get; }

    /// <summary>Whether units of different kinds can merge.</summary>
    public bool UseSmartMerge { get; }

    /// <summary>Whether the battle ends after its last wave. Otherwise the last wave repeats.</summary>
    public bool UseFiniteWaves { get; }

    public IReadOnlyList<BattleObjective> Objectives { get; }

    public IReadOnlyList<WaveDefinition> Waves { get; }
    public IMatchCustomBalancingValues? CustomBalancingValues { get; }

    /// <summary>The units allowed in this battle. Null or empty allows all.</summary>
    public IReadOnlyList<string>? PlayableUnits { get; }

    public TutorialKeys TutorialKey { get; }

    public bool IsPvEBattle => players.Count == 1;
    public bool IsBotMatch => !IsPvEBattle && GetOpponentId() == MatchPlayer.BotPlayerId;

    /// <summary>Against a human on another device.</summary>
    public bool IsTruePvpMatch => !IsPvEBattle && !IsBotMatch;

    public PlayerId GetOpponentId()
    {
        foreach (var player in players)
        {
            if (player.Id != OwnPlayer.Id)
                return player.Id;
        }

        throw new InvalidOperationException("Cannot find enemy player.");
    }

    public MatchPlayer? GetPlayer(PlayerId playerId)
    {
        foreach (var player in players)
        {
            if (player.Id == playerId)
                return player;
        }

        return null;
    }

    /// <summary>Does not change the salt, because the battle may already be running.</summary>
    public void UpdateMatch(IMatch? match) => Match = match;

    // These seeds equal those of PseudoRandom.MergeSeeds, but without allocations, because the battle draws random numbers in every tick.
    public long GetSeed(uint tick) => RandomSalt ^ tick;
    public long GetSeed(PlayerId playerId, uint tick) => RandomSalt ^ playerId.GetRandomSeed() ^ tick;
    public long GetSeed(PlayerId playerId, uint tick, int min, int max) => GetSeed(playerId, tick) ^ min ^ max;
    public long GetSeed(PlayerId playerId, EntityId entityId, uint tick) => GetSeed(playerId, tick) ^ entityId.Value;

    long CreateSalt()
    {
        var salt = Match is null ? 0L : PseudoRandom.GetSeedFromString(Match.Id);
        foreach (var player in players)
            salt ^= player.Id.GetRandomSeed() ^ player.LadderProgress;
        return salt;
    }
}
