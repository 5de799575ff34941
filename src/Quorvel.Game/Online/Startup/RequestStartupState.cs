using Quorvel.Core;
using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.StateCharts;

namespace Quorvel.Online;

/// <summary>Waits for the startup response, reported by <see cref="OnSuccess"/> or <see cref="OnError"/>.</summary>
public sealed class RequestStartupState(NetworkStateChart networkStateChart, IPlayersDataProvider players) : AStateChartState
{
    internal void OnSuccess()
    {
        CoreLogger.Log(LoggerShared.GameShared_LoginFlow, "Successfully received StartupResponse");
        GoOn(NetworkStateEvents.StartupRequestSuccessEvent);
    }

    internal void OnError(string message)
    {
        CoreLogger.Error(LoggerShared.GameShared_LoginFlow, $"StartupResponse failed {message}");
        GoOn(NetworkStateEvents.StartupRequestFailedEvent);
    }

    void GoOn(IStateChartEvent stateEvent)
    {
        if (players.GetOwnPlayer().IsInvalid)
            messageHubService.Publish(new AlertMessages.ShowAccountResetAlertMessage());
        else
            networkStateChart.TriggerEvent(stateEvent);
    }
}
