using Newtonsoft.Json;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Performance;
using Quorvel.Records;

namespace Quorvel.Online;

/// <summary>Would tell a server what players do. This game tells nobody: events have names, and stay here.</summary>
public interface ITrackingService
{
    void SendTrackingEvent(TrackingEventId eventId, string payload, bool isBotEvent, bool isFunnelEvent);
    void SendTrackingEvent(TrackingEventId eventId);
}

sealed class TrackingService : ITrackingService
{
    public TrackingService(NakamaGateway gateway) => gateway.RegisterRpc(typeof(TrackingEventDto), "tracking_event");

    public void SendTrackingEvent(TrackingEventId eventId, string payload, bool isBotEvent, bool isFunnelEvent) { }
    public void SendTrackingEvent(TrackingEventId eventId) { }

    public static void OnSuccess(string requestId) => TrackingRequestsHelper.DeleteRequest(requestId);

    public static void OnError(string message, long statusCode) => CoreLogger.Error(
        LoggerMarketing.Marketing_TrackingService,
        $"Sending tracking event failed with status-code {statusCode} and message: {message}. Request is stored to player-prefs and sent with next app-start.");
}

/// <summary>Events that did not reach the server wait in the preferences for the next start.</summary>
public static class TrackingRequestsHelper
{
    const string StoredKey = "TrackingRequests";

    public sealed record TrackingRequestData(string RequestId, TrackingEventId TrackingEventId, string Payload);

    public static void AddRequest(string requestId, TrackingEventId trackingEventId, string payload) =>
        WriteRequests([.. GetRequests(), new(requestId, trackingEventId, payload)]);

    public static List<TrackingRequestData> GetRequests()
    {
        try
        {
            if (Prefs.GetText(StoredKey).Length > 0)
                return PlayerPrefsHelper.GetList<TrackingRequestData>(StoredKey) ?? [];
        }
        catch (JsonException exception)
        {
            CoreLogger.Warning(LoggerMarketing.Marketing_TrackingService, $"The stored events are damaged: {exception.Message}");
        }

        Clear();
        return [];
    }

    public static void WriteRequests(List<TrackingRequestData> requests)
    {
        PlayerPrefsHelper.SetList(StoredKey, requests);
        Prefs.Save();
    }

    public static void DeleteRequest(string requestId)
    {
        var requests = GetRequests();
        int index = requests.FindIndex(request => request.RequestId == requestId);
        if (index >= 0)
            requests.RemoveAt(index);
        WriteRequests(requests);
    }

    public static void Clear() => WriteRequests([]);
}

public interface IReadyToPlayTrackingService
{
    /// <summary>The player sees the game for the first time since it started.</summary>
    void TrackReadyToPlay();
}

sealed class ReadyToPlayTrackingService : IReadyToPlayTrackingService
{
    public bool IsTracked { get; private set; }

    public void TrackReadyToPlay() => IsTracked = true;
}

public interface IDeviceSystemInfoTrackingService
{
    void TrackDeviceSystemInfo();
}

sealed class DeviceSystemInfoTrackingService : IDeviceSystemInfoTrackingService
{
    public bool IsCompleted { get; private set; }

    public void TrackDeviceSystemInfo() => IsCompleted = true;
}

public sealed class TrackingInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<TrackingService>().ToInterfaces();
        b.Bind<ReadyToPlayTrackingService>().ToInterfaces();
        b.Bind<DeviceSystemInfoTrackingService>().ToInterfaces();
        b.Bind<PerformanceTrackingService>().ToInterfaces();
    }
}

public sealed class GameTrackingInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<ReadyToPlayTrackingListener>().ToInterfaces();
        b.Bind<PremiumTrackingListener>().ToInterfaces();
        b.Bind<NetworkTrackingListener>().ToInterfaces();
        b.Bind<RetentionTimeTrackingListener>().ToInterfaces();
    }
}
