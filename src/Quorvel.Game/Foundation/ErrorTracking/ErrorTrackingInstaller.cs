using Quorvel.Engine;

namespace Quorvel.ErrorTracking;

public sealed class ErrorTrackingInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<MockErrorHandler>().ToSelfAndInterfaces();
        b.Bind<ErrorTrackingLoggerHandler>().ToSelfAndInterfaces();
    }
}

/// <summary>Discards everything: this build doesn't report errors.</summary>
sealed class MockErrorHandler : IErrorTrackingHandler, IErrorTrackingNetworkLogger
{
    public bool IsCollecting => false;
    public void SetCustomKey(string key, string value) { }
    public void LogMessage(string message) { }
    public void LogException(Exception exception) { }
}
