using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Publishes the window's lifecycle events as messages, for classes that aren't components.</summary>
sealed class ApplicationStatePublisher : Component
{
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnAppQuit()
    {
        CoreLogger.Info(LoggerShared.GameShared_AppLifecycle, "OnApplicationQuit");
        messageHub.Publish(new ApplicationStateMessages.OnQuitMessage());
    }

    protected override void OnAppPause(bool paused)
    {
        CoreLogger.Info(LoggerShared.GameShared_AppLifecycle, $"OnApplicationPause pauseStatus: {paused}");
        messageHub.Publish(new ApplicationStateMessages.OnPauseMessage(paused));
    }

    protected override void OnAppFocus(bool focused)
    {
        CoreLogger.Info(LoggerShared.GameShared_AppLifecycle, $"OnApplicationFocus hasFocus: {focused}");
        messageHub.Publish(new ApplicationStateMessages.OnFocusMessage(focused));
    }
}
