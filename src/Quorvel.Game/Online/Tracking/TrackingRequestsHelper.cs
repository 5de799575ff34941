using Newtonsoft.Json;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Online;

/// <summary>Keeps events that didn't reach the server in the preferences until the next start.</summary>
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
