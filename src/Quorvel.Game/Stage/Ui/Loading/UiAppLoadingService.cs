using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Updates the content of the loading screen, and removes it when the game is ready.</summary>
public sealed class UiAppLoadingService(AppLoadingScreenPresenter screen, IApplicationService application, IMessageHubService messageHub)
    : IInitializable, IDisposable
{
    const string ServerInfo = "OFFLINE_MODE";

    public void Initialize()
    {
        messageHub.Subscribe<UiAppLoadingMessages.InitializeAppLoadingScreen>(_ => Show(), this);
        messageHub.Subscribe<UiAppLoadingMessages.DestroyAppLoadingScreen>(_ => Destroy(), this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void Show()
    {
        if (screen.IsAlive())
        {
            screen.AppSplashScreenView.Hide();
            var view = screen.GameLoadingScreen;
            view.SetLoadingTextVisibility(true);
            view.UpdateServer(ServerInfo);
            view.UpdateVersion(application.GetFullVersionString());
        }
        messageHub.Subscribe<UpdateLoadingHintMessage>(OnUpdateHint, this);
    }

    void OnUpdateHint(UpdateLoadingHintMessage message)
    {
        if (!screen.IsAlive())
            return;
        screen.GameLoadingScreen.UpdateHint(message.Hint);
        screen.GameLoadingScreen.UpdateStepHash(message.StepHash);
    }

    void Destroy()
    {
        messageHub.UnsubscribeAll(this);
        if (screen.IsAlive())
            screen.UnloadScreens();
    }
}
