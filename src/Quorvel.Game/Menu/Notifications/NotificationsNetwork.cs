using System.Net.Http.Headers;
using System.Text;
using Newtonsoft.Json;
using Quorvel.Device;
using Quorvel.Engine;

namespace Quorvel.Notifications;

/// <summary>Tells a gateway for pushes how this device is reached.</summary>
public interface INotificationsNetwork
{
    void Register(string deviceToken, NotificationsEnvironment environment, Action onSuccess, Action<string> onError);
}

/// <summary>For devices that a server can reach. Nothing installs it while the game runs on desktops only.</summary>
public sealed class NotificationsNetwork(HttpClient http, IDeviceInfoService device, string gatewayUrl) : INotificationsNetwork
{
    /// <summary>The record of a device, as gateways expect it.</summary>
    sealed record NotificationsRegisterPayload(
        [property: JsonProperty("service")] string Service,
        [property: JsonProperty("id")] string Id,
        [property: JsonProperty("token")] string Token,
        [property: JsonProperty("user_agent")] string UserAgent,
        [property: JsonProperty("device_model")] string DeviceModel,
        [property: JsonProperty("device")] string Device);

    public void Register(string deviceToken, NotificationsEnvironment environment, Action onSuccess, Action<string> onError) =>
        Send(deviceToken, onSuccess, onError).Forget();

    async Task Send(string deviceToken, Action onSuccess, Action<string> onError)
    {
        var info = device.ReadDeviceInfo(forceUpdate: false);
        var payload = new NotificationsRegisterPayload(
            "fcm", UUIDGenerator.LoadOrCreateUUID(), deviceToken, info.UserAgent, info.DeviceModelIdentifier, info.MakeModel);
        using var request = new HttpRequestMessage(HttpMethod.Put, gatewayUrl);
        request.Content = new StringContent(JsonConvert.SerializeObject(payload), Encoding.UTF8, "application/json");
        request.Headers.Accept.Add(new MediaTypeWithQualityHeaderValue("application/json"));
        string error;
        try
        {
            using var response = await http.SendAsync(request);
            if (response.IsSuccessStatusCode)
            {
                onSuccess();
                return;
            }
            error = $"Gateway registration error: [{(int)response.StatusCode}] {await response.Content.ReadAsStringAsync()}";
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException)
        {
            error = $"Gateway registration error: {e.Message}";
        }
        onError(error);
    }
}

/// <summary>One id for each installation of the game.</summary>
public static class UUIDGenerator
{
    const string Key = "CoreNotificationsMyGUID";

    public static string LoadOrCreateUUID()
    {
        if (!Prefs.Has(Key))
        {
            Prefs.Set(Key, Guid.NewGuid().ToString());
            Prefs.Save();
        }
        return Prefs.GetText(Key);
    }
}
