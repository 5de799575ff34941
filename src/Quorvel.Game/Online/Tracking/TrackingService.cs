using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Performance;
using Quorvel.Records;

namespace Quorvel.Online;

/// <summary>Meant to report what players do to a server. At present, all events are discarded.</summary>
public interface ITrackingService
{
    void SendTrackingEvent(TrackingEventId eventId, string payload, bool isBotEvent, bool isFunnelEvent);
    void SendTrackingEvent(TrackingEventId eventId);
}

sealed class TrackingService : ITrackingService
{
    readonly NakamaGateway gateway;

    public TrackingService(NakamaGateway gateway)
    {
        this.gateway = gateway;
        gateway.RegisterRpc(typeof(TrackingEventDto), "tracking_event");
    }

    /// <summary>For sending events, once players are asked for their consent.</summary>
    public void SendTrackingEventNakama(TrackingEventDto dto) => gateway.SendMessage(dto);

    public void SendTrackingEvent(TrackingEventId eventId, string payload, bool isBotEvent, bool isFunnelEvent) { }
    public void SendTrackingEvent(TrackingEventId eventId) { }

    public static void OnSuccess(string requestId) => TrackingRequestsHelper.DeleteRequest(requestId);

    public static void OnError(string requestId, string message, HttpResponse response) => CoreLogger.Error(
        LoggerMarketing.Marketing_TrackingService,
        $"Sending tracking event failed with status-code {response.StatusCode} and message: {message}. Request is stored to player-prefs and sent with next app-start.");
}

public interface IReadyToPlayTrackingService
{
    /// <summary>Called when the player sees the game for the first time since its start.</summary>
    void TrackReadyToPlay();

    /// <summary>The same for a start without a waiting player.</summary>
    void TrackArtificialReadyToPlay();
}

sealed class ReadyToPlayTrackingService : IReadyToPlayTrackingService
{
    public bool IsTracked { get; private set; }

    public void TrackReadyToPlay() => IsTracked = true;
    public void TrackArtificialReadyToPlay() { }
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
        b.Bind<PvETrackingListener>().ToInterfaces();
        b.Bind<RetentionTimeTrackingListener>().ToInterfaces();
    }
}
