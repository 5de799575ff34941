using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.Engine.Tests;

namespace Quorvel.Tests.Device;

public sealed class SecureDataTests : IDisposable
{
    const UnixFileMode OnlyForUser = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    readonly string folder = Directory.CreateTempSubdirectory("quorvel-secure-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    SecureDataService Open() => new(new SecureFile(folder));
    string[] Files => Directory.GetFiles(folder);

    [Fact]
    public void Secrets_persist_and_are_unreadable_for_others()
    {
        Assert.True(Open().Save("LAST_ACCOUNT_INFO", "Rosalind-4711"));
        Assert.True(Open().TryLoad("LAST_ACCOUNT_INFO", out string? loaded));
        Assert.Equal("Rosalind-4711", loaded);
        Assert.All(Files, file =>
        {
            Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == OnlyForUser, file);
            Assert.DoesNotContain("Rosalind", File.ReadAllText(file));
        });

        Assert.True(Open().Delete("LAST_ACCOUNT_INFO"));
        Assert.False(Open().Delete("LAST_ACCOUNT_INFO"));
        Assert.False(Open().TryLoad("LAST_ACCOUNT_INFO", out loaded));
        Assert.Null(loaded);
    }

    [Theory]
    [InlineData("secure.dat", "AAAA")]
    [InlineData("secure.dat", "no base64 at all")]
    [InlineData("secure.key", "the wrong key, of a wrong length")]
    public void Damaged_store_is_set_aside_and_replaced(string damaged, string content)
    {
        Open().Save("key", "old");
        File.WriteAllText(Path.Combine(folder, damaged), content);
        var store = Open();
        Assert.False(store.Contains("key"));
        Assert.Contains(Files, file => file.Contains(".damaged-"));
        Assert.True(store.Save("key", "new"));
        Assert.Equal("new", Open().Load("key"));
    }

    [Fact]
    public void Locked_store_is_not_overwritten()
    {
        Open().Save("key", "old");
        string file = Path.Combine(folder, "secure.dat");
        // With these names taken, the file can't be renamed either. On Windows, this is true of every locked file.
        for (int i = 0; i < 60; i++)
            Directory.CreateDirectory($"{file}.damaged-{DateTime.UtcNow.AddSeconds(i):yyyyMMdd-HHmmss}");
        using (new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None))
            Assert.False(Open().Save("key", "new"));
        Assert.Equal("old", Open().Load("key"));
    }

    [Theory]
    [InlineData(1080, 2340, 440, 392)]
    [InlineData(1600, 2560, 240, 1066)]
    public void Pixel_density_is_the_smaller_side_scaled_to_160_dpi(float width, float height, float dpi, int density) =>
        Assert.Equal(density, DeviceInfoService.GetPixelDensity(width, height, dpi));
}
