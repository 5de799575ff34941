using Quorvel.Core;

namespace Quorvel.Content.Tests;

/// <summary>
/// No rule and no number of the battle changes unnoticed. Where a change is meant, the recordings are renewed with
/// QUORVEL_RENEW=yes dotnet test tests/Quorvel.Content.Tests --filter RecordedBattle
/// and committed with it.
/// </summary>
public class RecordedBattleTests
{
    const string LastPart = "states:\n";

    static readonly string Folder = Path.Combine(Repository.FindRoot(AppContext.BaseDirectory), "tests/Quorvel.Content.Tests/Recorded");

    public static TheoryData<string> Files => [.. Directory.GetFiles(Folder, "*.yaml").Select(path => Path.GetFileName(path)).Order(StringComparer.Ordinal)];

    [Theory]
    [MemberData(nameof(Files))]
    public void A_battle_goes_as_it_went_when_it_was_recorded(string file)
    {
        using var log = new LogRecorder { Wants = level => level >= LogLevel.Error };
        var path = Path.Combine(Folder, file);
        var text = File.ReadAllText(path);
        var recorded = GameContent.Reader.Deserialize<RecordedBattle>(text);
        var played = recorded.Play();

        // Commands that a player cannot pay are refused, and belong to the battle.
        Assert.DoesNotContain(log.Lines, line => line.Contains("Encountered error", StringComparison.Ordinal));

        if (Environment.GetEnvironmentVariable("QUORVEL_RENEW") == "yes")
        {
            var lines = played.Select(state => $"  {state.Key}: {state.Value}\n");
            File.WriteAllText(path, text[..(text.IndexOf(LastPart, StringComparison.Ordinal) + LastPart.Length)] + string.Concat(lines));
            return;
        }

        var changed = played.FirstOrDefault(state => recorded.States[state.Key] != state.Value);
        Assert.True(
            changed.Value is null,
            $"The battle takes another course by second {changed.Key}. If that is meant, renew the recordings (see {nameof(RecordedBattleTests)}).\n"
            + $"recorded: {recorded.States.GetValueOrDefault(changed.Key)}\nplayed:   {changed.Value}");
    }

    /// <summary>What copies of a battle share, and what its entities use again, must not show.</summary>
    [Theory]
    [MemberData(nameof(Files))]
    public void A_battle_goes_the_same_way_when_every_tick_is_taken_back_once(string file)
    {
        var recorded = GameContent.Reader.Deserialize<RecordedBattle>(File.ReadAllText(Path.Combine(Folder, file)));
        Assert.Equal(recorded.Play(), recorded.Play(isRolledBack: true));
    }
}
