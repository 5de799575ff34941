using System.Globalization;

namespace Quorvel.Simulation.Tests;

/// <summary>Complete battles: the same commands must give the same battle on every machine and whenever they arrive.</summary>
public sealed class BattleTests : IDisposable
{
    readonly LogRecorder log = new() { Wants = level => level >= LogLevel.Warning };
    readonly CultureInfo culture = CultureInfo.CurrentCulture;

    /// <summary>Unlimited hearts, so that no battle ends before the test does.</summary>
    public BattleTests() => CheatStates.UnlimitedHearts = true;

    public void Dispose()
    {
        CheatStates.UnlimitedHearts = false;
        CultureInfo.CurrentCulture = culture;
        log.Dispose();
    }

    [Theory]
    [InlineData("da-DK", false, false)]
    [InlineData("en-US", true, false)]
    [InlineData("en-US", true, true)]
    public void Replayed_battles_are_identical(string language, bool useRollback, bool comeLate)
    {
        const int Ticks = 1800;
        var commands = new List<PlayerAction>();
        var battle = new ScriptedBattle();
        while (battle.Frame.Tick < Ticks)
        {
            if (battle.Frame.Tick < Ticks - Config.MaxRollBackTicks)
                commands.AddRange(battle.CommandPlayers());
            battle.Tick();
        }

        CultureInfo.CurrentCulture = new CultureInfo(language);
        var repeated = new ScriptedBattle(useRollback);
        uint GetArrival(PlayerAction action) => action.Tick + (comeLate && action.PlayerId == TestBattle.Bot ? action.Tick * 7 % 55 : 0);
        while (repeated.Frame.Tick < Ticks)
        {
            foreach (var command in commands.Where(command => GetArrival(command) == repeated.Frame.Tick))
                repeated.Command(command);
            repeated.Tick();
        }

        Assert.Equal(StateHash.Describe(battle.State), StateHash.Describe(repeated.State));
        Assert.Equal(StateHash.Compute(battle.State), StateHash.Compute(repeated.State));
        Assert.DoesNotContain(log.Lines, line => line.Contains("Encountered error", StringComparison.Ordinal));
    }

    [Fact]
    public void Copies_made_during_a_wave_continue_identically()
    {
        var battle = new ScriptedBattle();
        battle.PlayUntil(() => battle.State.GetCurrentWave() == 10 && battle.State.Monsters.Count > 5);
        var copy = battle.Frame.Copy();

        battle.PlayUntil(() => battle.State.GetCurrentWave() == 14);
        var played = StateHash.Describe(battle.State);
        battle.Frame = copy;
        battle.PlayUntil(() => battle.State.GetCurrentWave() == 14);
        Assert.Equal(played, StateHash.Describe(battle.State));
    }

    /// <summary>If this fails, the rules have changed. If that is intended, update the expected lines.</summary>
    [Fact]
    public void Scripted_battle_gives_the_recorded_results()
    {
        var battle = new ScriptedBattle();
        var lines = new List<string>();
        foreach (var tick in new[] { 300, 1200, 3000, 6000 })
        {
            battle.PlayUntil(() => battle.Frame.Tick == tick);
            lines.Add(battle.Summary);
        }

        Assert.Equal(
            """
            300: wave 1 PowerUpPresentation, 59 entities, 5 units, 0 merges, 0 sales, 5 mana, 11 kills, 198 damage; 4 units, 0 merges, 0 sales, 30 mana, 6 kills, 138 damage
            1200: wave 3 BossMonster, 207 entities, 7 units, 1 merges, 0 sales, 55 mana, 43 kills, 950 damage; 7 units, 1 merges, 0 sales, 5 mana, 37 kills, 696 damage
            3000: wave 6 PowerUpPresentation, 416 entities, 10 units, 4 merges, 0 sales, 5 mana, 83 kills, 1888 damage; 8 units, 2 merges, 0 sales, 45 mana, 57 kills, 1480 damage
            6000: wave 14 NormalMonster, 1023 entities, 15 units, 7 merges, 2 sales, 15 mana, 171 kills, 4884 damage; 12 units, 5 merges, 1 sales, 90 mana, 126 kills, 4072 damage
            """,
            string.Join('\n', lines));
    }

    [Fact]
    public void State_does_not_grow_over_sixty_waves()
    {
        var battle = new ScriptedBattle();
        int CountListEntries()
        {
            // Every gain and payment of mana is kept for the whole battle.
            var lines = StateHash.Describe(battle.State).Split('\n');
            return lines.Count(line => line.TrimStart().StartsWith('-')) - lines.Count(line => line.EndsWith("Tag: Mana", StringComparison.Ordinal));
        }

        battle.PlayUntil(() => battle.State.GetCurrentWave() >= 30 && battle.State.Monsters.Count == 0);
        var entries = CountListEntries();
        battle.PlayUntil(() => battle.State.GetCurrentWave() >= 60 && battle.State.Monsters.Count == 0);

        // Each player's completed waves are kept. The remaining difference is what is currently on the boards.
        Assert.InRange(CountListEntries() - entries, 0, 2 * 30 + 40);
        Assert.Silent(log.Lines);
    }
}
