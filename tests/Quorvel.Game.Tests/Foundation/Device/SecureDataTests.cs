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
    public void A_secret_outlives_the_game_and_nobody_else_can_read_it()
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
    public void A_damaged_store_is_set_aside_and_the_next_one_works(string damaged, string content)
    {
        Open().Save("key", "old");
        File.WriteAllText(Path.Combine(folder, damaged), content);
        var store = Open();
        Assert.False(store.Contains("key"));
        Assert.Contains(Files, file => file.Contains(".damaged-"));
        Assert.True(store.Save("key", "new"));
        Assert.Equal("new", Open().Load("key"));
    }

    [Theory]
    [InlineData(1080, 2340, 440, 392)]
    [InlineData(1600, 2560, 240, 1066)]
    public void A_screen_is_as_wide_as_fingers_find_it(float width, float height, float dpi, int density) =>
        Assert.Equal(density, DeviceInfoService.GetPixelDensity(width, height, dpi));
}
