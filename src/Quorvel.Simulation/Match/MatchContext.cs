using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A match on a game server. Battles that are played on the device alone have none.</summary>
public interface IMatch
{
    string Id { get; }
}

/// <summary>The rules that a battle's author chooses. The others follow from who fights.</summary>
public sealed record MatchRules
{
    /// <summary>In a duel every unit reaches the whole path, and the game picks the slot of a new one.</summary>
    public static readonly MatchRules Duel = new() { UseSpells = true };

    /// <summary>Units reach as far as their range; otherwise they reach everything.</summary>
    public bool UseUnitRange { get; init; }

    public bool UseSpells { get; init; }

    /// <summary>The player chooses the slot of a new unit.</summary>
    public bool UseManualPlacement { get; init; }

    /// <summary>Whether the objectives count from the start.</summary>
    public bool ActivateObjectives { get; init; }
}

/// <summary>
/// One battle before it begins: who fights, which waves come, which rules hold, and the salt from which all its luck is drawn.
/// Two devices with equal contexts and equal actions play equal battles.
/// </summary>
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

    /// <summary>One in a PvE battle, two in a PvP battle, in the order of their ids.</summary>
    public IReadOnlyList<MatchPlayer> Players => players;

    /// <summary>The player of this device.</summary>
    public MatchPlayer OwnPlayer { get; }

    public IMatch? Match { get; private set; }

    /// <summary>When a battle against a remote player begins on both devices.</summary>
    public DateTime? MatchStart { get; }

    public int PvELevel { get; }
    public int Difficulty { get; }
    public long RandomSalt { get; }

    public MatchRules Rules { get; }
    public bool UseUnitRange => Rules.UseUnitRange;
    public bool UseSpells => Rules.UseSpells;
    public bool UseManualPlacement => Rules.UseManualPlacement;
    public bool ActivateObjectives => Rules.ActivateObjectives;

    /// <summary>Only when every player brings some.</summary>
    public bool UsePowerUps { get; }

    /// <summary>Units of different kinds merge, too.</summary>
    public bool UseSmartMerge { get; }

    /// <summary>The battle ends after its last wave; otherwise the last wave comes again and again.</summary>
    public bool UseFiniteWaves { get; }

    public IReadOnlyList<BattleObjective> Objectives { get; }

    public IReadOnlyList<WaveDefinition> Waves { get; }
    public IMatchCustomBalancingValues? CustomBalancingValues { get; }

    /// <summary>The only units this battle allows; no list, or an empty one, allows all.</summary>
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

    /// <summary>The salt stays as it is: the battle may be under way.</summary>
    public void UpdateMatch(IMatch? match) => Match = match;

    // The same seeds as PseudoRandom.MergeSeeds gives for these parts, without its objects: the battle draws in every tick.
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
