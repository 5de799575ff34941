using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Device;
using Quorvel.Engine;

namespace Quorvel.Notifications;

/// <summary>Registers this device with a push gateway.</summary>
public interface INotificationsNetwork
{
    void Register(string deviceToken, NotificationsEnvironment environment, HttpSuccessCallback<string> onSuccess, HttpErrorCallback onError);
}

/// <summary>For devices that a server can reach. Not installed while the game runs only on desktops.</summary>
/// <param name="headers">Additional headers required by the gateway.</param>
public sealed class NotificationsNetwork(
    ICoreNetworkHttp http, IDeviceInfoService device, string gatewayUrl, IReadOnlyDictionary<string, List<string>>? headers = null) : INotificationsNetwork
{
    const string Json = "application/json";

    /// <summary>A device's registration, as gateways expect it.</summary>
    sealed record NotificationsRegisterPayload(
        [property: JsonProperty("service")] string Service,
        [property: JsonProperty("id")] string Id,
        [property: JsonProperty("token")] string Token,
        [property: JsonProperty("user_agent")] string UserAgent,
        [property: JsonProperty("device_model")] string DeviceModel,
        [property: JsonProperty("device")] string Device);

    public void Register(string deviceToken, NotificationsEnvironment environment, HttpSuccessCallback<string> onSuccess, HttpErrorCallback onError)
    {
        var info = device.ReadDeviceInfo(forceUpdate: false);
        var payload = new NotificationsRegisterPayload(
            "fcm", UUIDGenerator.LoadOrCreateUUID(), deviceToken, info.UserAgent, info.DeviceModelIdentifier, info.MakeModel);
        Dictionary<string, List<string>> all = new(headers ?? new Dictionary<string, List<string>>());
        all.TryAdd("Content-Type", [Json]);
        all.TryAdd("Accept", [Json]);
        http.Put(JsonConvert.SerializeObject(payload), gatewayUrl, onSuccess, onError, all);
    }
}

/// <summary>A persistent id for each installation of the game.</summary>
public static class UUIDGenerator
{
    public static string LoadOrCreateUUID(string key = "CoreNotificationsMyGUID")
    {
        if (!Prefs.Has(key))
        {
            Prefs.Set(key, Guid.NewGuid().ToString());
            Prefs.Save();
        }
        return Prefs.GetText(key);
    }
}
