using Quorvel.Engine;

namespace Quorvel.Tests.Logging;

public sealed class NativeLineTests
{
    [Fact]
    public void Native_log_lines_reach_the_games_log()
    {
        using var game = GameFiles.Load();
        Diagnostics.NativeSink(LogKind.Error, "no \"shader\"");
        Assert.StartsWith("[Native][Window] no \"shader\"", game.Errors.Last(), StringComparison.Ordinal);
    }
}
