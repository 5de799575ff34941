using Quorvel.Core;
using Quorvel.ErrorTracking;

namespace Quorvel.Tests.ErrorTracking;

public sealed class ErrorTrackingTests : IErrorTrackingNetworkLogger, IDisposable
{
    readonly List<string> sent = [];

    public ErrorTrackingTests() => CoreLogger.RemoveAllHandlers();
    public void Dispose() => CoreLogger.RemoveAllHandlers();
    void IErrorTrackingNetworkLogger.LogMessage(string message) => sent.Add(message);
    void IErrorTrackingNetworkLogger.LogException(Exception exception) => sent.Add($"! {exception.Message}");

    [Fact]
    public void Report_contains_the_error_and_the_preceding_log_lines()
    {
        new ErrorTrackingLoggerHandler(this).Initialize();

        CoreLogger.Verbose(LoggerGame.Game_Boot, "detail");
        CoreLogger.Log(LoggerGame.Game_Boot, "one");
        CoreLogger.InfoFormat(LoggerGame.Game_Ui, null, "{0} of {1}", 2, 3);
        CoreLogger.WarningFormat(LoggerGame.Game_Ui, null, "{0} of {1}", 3);
        CoreLogger.Error(LoggerGame.Game_Boot, "broken");
        CoreLogger.Exception(LoggerGame.Game_Boot, new InvalidOperationException("seen elsewhere"));

        Assert.Equal(["D: [Game_Boot] one", "I: [Game_Ui] 2 of 3", "W: [Game_Ui] {0} of {1}", "! broken"], sent);
    }
}
