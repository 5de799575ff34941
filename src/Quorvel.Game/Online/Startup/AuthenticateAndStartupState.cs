using Nakama;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Performance;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Completes when the player is logged in and the socket is connected.</summary>
public sealed class AuthenticateAndStartupState(
    NetworkModel networkModel, ISecureDataService secureData, NakamaClientService client, ICheckpointService checkpoints, IUiService ui) : AActivityStateChartState
{
    const string Operation = "authenticate-and-startup-state";

    protected override void OnDoActivity()
    {
        PerformanceTracker.TrackOperation(Operation, OnlineStart.BootState);
        client.InitClientAndSocket();
        LogInWithDevice().Forget();
    }

    async Task LogInWithDevice()
    {
        if (await client.DeviceIdentifierLogin() is { } session)
            WaitForSocket(session);
        else
            messageHubService.ShowNoConnection(() => LogInWithDevice().Forget());
    }

    /// <summary>The alternative login, for servers that identify players by e-mail.</summary>
    internal async Task LogInWithEmail()
    {
        if (await client.TryAutomaticEmailLogin() is { } session)
        {
            WaitForSocket(session);
            return;
        }

        messageHubService.Subscribe<NakamaAuthenticationChangedMessage>(OnAuthenticated, this);
        ui.OpenUi(UiViews.Catalogue.NakamaLoginPopup, UiLayers.AboveEverything);
    }

    void OnAuthenticated(NakamaAuthenticationChangedMessage message)
    {
        if (message.Session is null)
            return;
        messageHubService.Unsubscribe<NakamaAuthenticationChangedMessage>(OnAuthenticated, this);
        ui.CloseUi(UiViews.Catalogue.NakamaLoginPopup, UiLayers.AboveEverything);
        WaitForSocket(message.Session);
    }

    void WaitForSocket(ISession session)
    {
        if (client.HasSocketConnection)
            Finish();
        else
            messageHubService.Subscribe<NakamaSocketChangedMessage>(OnSocketChanged, this);
    }

    void OnSocketChanged(NakamaSocketChangedMessage message)
    {
        if (message.IsSocketOpen)
            Finish();
    }

    void Finish()
    {
        messageHubService.Unsubscribe<NakamaSocketChangedMessage>(OnSocketChanged, this);
        PerformanceTracker.FinishOperation(Operation);
        checkpoints.Checkpoint("AuthenticateAndStartupComplete");
        secureData.Save(NakamaClientService.LastMasterUrlKey, networkModel.SelectedServer!.MasterUrl);
        Complete();
    }
}
