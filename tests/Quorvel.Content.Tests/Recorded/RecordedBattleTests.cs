using Quorvel.Core;

namespace Quorvel.Content.Tests;

/// <summary>
/// Detects every change of the battle's rules and numbers. After an intended one, renew the recordings with
/// <c>QUORVEL_RENEW=yes dotnet test tests/Quorvel.Content.Tests --filter RecordedBattle</c>
/// and commit them with it.
/// </summary>
public class RecordedBattleTests
{
    const string LastPart = "states:\n";

    static readonly string Folder = Path.Combine(Repository.FindRoot(AppContext.BaseDirectory), "tests/Quorvel.Content.Tests/Recorded");

    public static TheoryData<string> Files => [.. Directory.GetFiles(Folder, "*.yaml").Select(path => Path.GetFileName(path)).Order(StringComparer.Ordinal)];

    [Theory]
    [MemberData(nameof(Files))]
    public void Battle_matches_its_recording(string file)
    {
        using var log = new LogRecorder { Wants = level => level >= LogLevel.Error };
        var path = Path.Combine(Folder, file);
        var text = File.ReadAllText(path);
        var recorded = GameContent.Reader.Deserialize<RecordedBattle>(text);
        var played = recorded.Play();

        // Other errors are part of the battle: commands that a player can't pay for are refused.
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

    /// <summary>Data shared between copies of a battle, and reused by its entities, must not affect the result.</summary>
    [Theory]
    [MemberData(nameof(Files))]
    public void Rolling_back_every_tick_does_not_change_a_battle(string file)
    {
        var recorded = GameContent.Reader.Deserialize<RecordedBattle>(File.ReadAllText(Path.Combine(Folder, file)));
        Assert.Equal(recorded.Play(), recorded.Play(isRolledBack: true));
    }
}
