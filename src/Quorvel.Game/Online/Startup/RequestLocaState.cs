using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Performance;
using Quorvel.Records;

namespace Quorvel.Online;

/// <summary>Requests the texts in the player's language. The game continues without them, as it includes its own.</summary>
public sealed class RequestLocaState : AStateChartState
{
    const string Operation = "request-loca-state";

    readonly NetworkStateChart networkStateChart;
    readonly ILocalizationService localization;
    readonly ICacheDataProvider cache;
    readonly NakamaGateway gateway;

    public RequestLocaState(NetworkStateChart networkStateChart, ILocalizationService localization, ICacheDataProvider cache, NakamaGateway gateway)
    {
        (this.networkStateChart, this.localization, this.cache, this.gateway) = (networkStateChart, localization, cache, gateway);
        gateway.RegisterRpc(typeof(LocaRequest), "loca_request");
    }

    protected override void OnEntry()
    {
        PerformanceTracker.TrackOperation(Operation);
        networkStateChart.CurrentNetworkStatus = NetworkStatus.WaitingForStartup;
        Request().Forget();
    }

    async Task Request()
    {
        var request = new LocaRequest { Locale = localization.CurrentLanguage.ToString(), Checksum = cache.GetCacheDataChecksum<LocaResponse>() };
        bool isAnswered;
        try
        {
            isAnswered = await gateway.SendDataRequest<LocaResponse>(request) is not null;
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            CoreLogger.Log(LoggerShared.GameShared_LoginFlow, $"LocaResponse error: {exception.Message}");
            isAnswered = false;
        }

        PerformanceTracker.FinishOperation(Operation);
        if (isAnswered)
            CoreLogger.Log(LoggerShared.GameShared_LoginFlow, "Successfully received LocaResponse");
        else
            CoreLogger.Error(LoggerShared.GameShared_LoginFlow, "LocaResponse failed");
        networkStateChart.TriggerEvent(isAnswered ? NetworkStateEvents.LocaRequestSuccessEvent : NetworkStateEvents.LocaRequestFailedEvent);
    }
}
