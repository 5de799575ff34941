using System.Diagnostics;
using System.Globalization;
using Quorvel.Offline;

namespace Quorvel.Tests.Offline;

public sealed class KilledWhileSaving
{
    /// <summary>Enough for a save to take a measurable time.</summary>
    const int Resources = 5000;

    /// <summary>A thorough run takes 200; a few are enough for every day.</summary>
    static readonly int kills = int.Parse(Environment.GetEnvironmentVariable("QUORVEL_KILLS") ?? "5", CultureInfo.InvariantCulture);

    /// <summary>The process that is killed. It saves continuously.</summary>
    static async Task Main(string[] args)
    {
        var file = new OfflineSaveFile(args[0]);
        for (long moment = 1; ; moment++)
        {
            var resources = Enumerable.Range(0, Resources).Select(i => new OfflineSavegame.Resource { id = $"r{i}", amount = moment });
            await file.Write(new() { resources = [.. resources] });
            Console.WriteLine(moment);
        }
    }

    [Fact]
    public async Task Killing_the_process_during_a_save_leaves_one_consistent_save()
    {
        string folder = Directory.CreateTempSubdirectory("quorvel-kill-").FullName;
        var random = new Random();
        for (int i = 0; i < kills; i++)
        {
            using var game = Process.Start(
                new ProcessStartInfo("dotnet", [typeof(KilledWhileSaving).Assembly.Location, folder]) { RedirectStandardOutput = true })!;
            async Task<long> HearOfNext() => long.Parse((await game.StandardOutput.ReadLineAsync())!, CultureInfo.InvariantCulture);
            await HearOfNext();

            // Kill it at a random moment during a save, based on the duration of the last one.
            var clock = Stopwatch.StartNew();
            long saved = await HearOfNext();
            await Task.Delay(clock.Elapsed * random.NextDouble());
            game.Kill();
            while (await game.StandardOutput.ReadLineAsync() is { } line)
                saved = long.Parse(line, CultureInfo.InvariantCulture);
            await game.WaitForExitAsync();

            var left = await new OfflineSaveFile(folder).Read();
            Assert.Equal(Resources, left!.resources!.Count);
            long moment = Assert.Single(left.resources.Select(r => r.amount).Distinct());
            Assert.InRange(moment, saved, saved + 1);
        }

        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task A_locked_file_is_not_mistaken_for_a_missing_one()
    {
        string folder = Directory.CreateTempSubdirectory("quorvel-locked-").FullName;
        var file = new OfflineSaveFile(folder);
        await file.Write(new());
        // On Windows, the lock also prevents the file from being moved aside.
        OccupyNames(file, "damaged");

        using (File.Open(file.OfflineSavePath, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            await Assert.ThrowsAsync<IOException>(file.Read);
        Assert.NotNull(await file.Read());
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task A_file_that_was_read_only_partly_is_not_replaced_before_it_has_been_copied()
    {
        string folder = Directory.CreateTempSubdirectory("quorvel-full-").FullName;
        var file = new OfflineSaveFile(folder);
        const string newer = """{ "pets": ["cat"] }""";
        File.WriteAllText(file.OfflineSavePath, newer);
        OccupyNames(file, "incomplete");
        Assert.NotNull(await file.Read());
        await Assert.ThrowsAsync<IOException>(() => file.Write(new()));
        Assert.Equal(newer, File.ReadAllText(file.OfflineSavePath));

        foreach (string directory in Directory.GetDirectories(folder))
            Directory.Delete(directory);
        await file.Write(new());
        Assert.Equal(newer, File.ReadAllText(Assert.Single(Directory.GetFiles(folder, "*.incomplete-*"))));
        Directory.Delete(folder, true);
    }

    /// <summary>Creates directories with the names under which the file could be kept in the next seconds, so that it can't be, as on a full disk.</summary>
    static void OccupyNames(OfflineSaveFile file, string why)
    {
        for (int second = 0; second < 30; second++)
            Directory.CreateDirectory($"{file.OfflineSavePath}.{why}-{DateTime.UtcNow.AddSeconds(second):yyyyMMdd-HHmmss}");
    }

    [Fact]
    public async Task A_save_is_a_snapshot_of_the_moment_it_started()
    {
        string folder = Directory.CreateTempSubdirectory("quorvel-moment-").FullName;
        var file = new OfflineSaveFile(folder);
        var savegame = new OfflineSavegame { craftingSpellId = "before" };
        var saving = file.Write(savegame);
        savegame.craftingSpellId = "after";
        await saving;
        Assert.Equal("before", (await file.Read())!.craftingSpellId);
        Directory.Delete(folder, true);
    }
}
