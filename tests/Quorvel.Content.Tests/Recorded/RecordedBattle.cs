using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;
using UnitPosition = Quorvel.Core.UnitPosition;

namespace Quorvel.Content.Tests;

/// <summary>
/// A battle recorded in a file: the players and their decks, the commands of each player, and the resulting states. Commands name an intention such
/// as "merge" but no units, so that recordings survive most changes.
/// </summary>
sealed class RecordedBattle
{
    const int TicksPerSecond = (int)Config.TickRateInHz;

    static readonly TrialMatches Matches = new(Repository.LoadContent(Repository.FindRoot(AppContext.BaseDirectory)));

    /// <summary>The configuration of a battle on the world map; null for a duel.</summary>
    public string? Match { get; init; }

    public required long Trophies { get; init; }
    public required int CardLevel { get; init; }

    /// <summary>The deck of each player.</summary>
    public required Dictionary<string, List<string>> Players { get; init; }

    public required List<string> PowerUps { get; init; }
    public List<string> Spells { get; init; } = [];

    /// <summary>"12 OFFLINE merge, spawn": from second 12 on, one command per tick.</summary>
    public required List<string> Commands { get; init; }

    /// <summary>The recorded states, by second.</summary>
    public required Dictionary<int, string> States { get; init; }

    /// <summary>Plays the battle by the current rules, and returns its states.</summary>
    public Dictionary<int, string> Play(bool isRolledBack = false)
    {
        var battle = CreateBattle();
        battle.IsRolledBack = isRolledBack;
        var commands = Commands.SelectMany(ReadCommands).ToLookup(command => command.Tick);
        var states = new Dictionary<int, string>();
        foreach (var second in States.Keys)
        {
            while (battle.Tick < second * TicksPerSecond && battle.State.IsSimulationRunning)
                battle.Play([.. commands[battle.Tick].Select(command => Decide(battle, command.Player, command.Words)).OfType<PlayerAction>()]);
            states.Add(second, Describe(battle));
        }

        return states;
    }

    static IEnumerable<(uint Tick, PlayerId Player, string[] Words)> ReadCommands(string line)
    {
        var parts = line.Split(' ', 3);
        var start = uint.Parse(parts[0], CultureInfo.InvariantCulture) * TicksPerSecond;
        return parts[2].Split(", ").Select((command, i) => ((uint)(start + i), new PlayerId(parts[1]), command.Split(' ')));
    }

    /// <summary>Null if the player can't execute the command at present.</summary>
    static PlayerAction? Decide(HeadlessBattle battle, PlayerId playerId, string[] command)
    {
        var (state, tick) = (battle.State, battle.Tick);
        var player = state.GetPlayerEntity(playerId)!;
        var units = state.Units.Where(unit => unit.OwnerId == playerId).ToList();
        switch (command[0])
        {
            case "spawn" when battle.Data.HasFreeUnitPosition(state, playerId):
                var next = battle.Context.GetPlayer(playerId)!.Deck[state.GetNextUnitSpawnIndex(playerId)].DefinitionId;
                return new SpawnUnitAction(playerId, tick, next, UnitPosition.UndefinedBoardPosition, -1);
            case "merge":
                var pairs = units.SelectMany(start => units.Select(end => (Start: start, End: end)));
                return pairs.FirstOrDefault(pair => battle.Data.AreUnitsMergeable(pair.Start, pair.End, logError: false)) is { Start: { } start, End: { } end }
                    ? new MergeUnitsAction(playerId, tick, start.EntityId, start.Position, end.EntityId, end.Position)
                    : null;
            case "sell" when units.Count > 0:
                return new SellUnitAction(playerId, units[0].EntityId, tick);
            case "upgrade" when units.Count > 0:
                return new ManaPowerUpAction(playerId, tick, units[0].DefinitionId);
            case "choose" when player.PowerUpData is { RandomPowerUpsForWave: [var first, ..] } && !player.SelectedPowerUpIds.ContainsKey(state.GetCurrentWave()):
                return new PowerUpSelectionAction(playerId, tick, state.GetCurrentWave(), first);
            case "cast":
                return new UseSpellAction(playerId, tick, command[1]);
            case "ability":
                return new UseHeroAbilityAction(playerId, tick);
            case "skip":
                return new SkipWarmupAction(playerId, 0, tick);
            case "surrender":
                return new SurrenderAction(playerId, tick);
            case "spawn" or "sell" or "upgrade" or "choose":
                return null;
            default:
                throw new FormatException($"Unknown command '{command[0]}'.");
        }
    }

    /// <summary>The hash covers the entire state; the rest tells the reader of a changed line what has changed.</summary>
    static string Describe(HeadlessBattle battle)
    {
        var state = battle.State;
        var players = state.Players.Select(player =>
        {
            var heroes = state.Units.Count(unit => unit.OwnerId == player.OwnerId);
            var kills = state.BattleStats.GetStatsForPlayer(player.OwnerId).GetTotalKilledMonsters();
            return string.Create(
                CultureInfo.InvariantCulture, $"{player.OwnerId} {player.GetHealth()} hearts {player.GetMana()} mana {heroes} heroes {kills} kills");
        });
        var phase = state.IsSimulationRunning ? $"{state.GetCurrentWavePhase()}" : $"won by {battle.Winner}";
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{StateHash.Compute(state):X16} wave {state.GetCurrentWave()} {phase}, {string.Join(", ", players)}");
    }

    HeadlessBattle CreateBattle()
    {
        var design = Matches.Design;
        var (board, waves) = Matches.GetPlace(Match);
        var players = Players.Select(player => new MatchPlayer(
            new PlayerId(player.Key),
            player.Key,
            0,
            [.. player.Value.Select(unit => new UnitCardData(unit, CardLevel))],
            new HeroData("hero_trainer", 0, 36, (Fix64)0.03f, 1),
            [.. PowerUps.Select(design.Get<PowerUpDefinition>)],
            [.. Spells.Select(spell => new BattleSpellData(design.Get<SpellDefinition>(spell), 3))],
            Trophies,
            criticalDamage: 1,
            winRate: 0)).ToList();
        var context = new MatchContext(players[0], players, waves, MatchRules.Duel with { UseUnitRange = Match is not null });
        return Matches.CreateBattle(context, board);
    }
}
