using Quorvel.Engine;

namespace Quorvel.Tests.Logging;

public sealed class NativeLineTests
{
    [Fact]
    public void Native_lines_stand_in_the_log_of_the_game()
    {
        using var game = GameFiles.Load();
        Diagnostics.NativeSink(LogKind.Error, "no \"shader\"");
        Assert.StartsWith("[Native][Window] no \"shader\"", game.Errors.Last(), StringComparison.Ordinal);
    }
}
