using Nakama;
using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;
using Quorvel.Rewards;

namespace Quorvel.Online;

/// <summary>The way of features to the game server: each says once which procedure takes its records, and then sends them.</summary>
public sealed class NakamaGateway(
    NakamaClientService nakamaAccountService, IDateTimeProvider dateTimeProvider, RewardOutOfSyncDetectionService rewardComparison)
{
    readonly Dictionary<Type, string> rpcIDs = [];

    /// <summary>Records that are sent so often that they would fill the log, and say nothing about the game.</summary>
    readonly List<Type> logs_ignoredMessages = [typeof(TrackingEventDto)];

    readonly LocalLogger log = new(LoggerNakama.Nakama_Gateway);
    int callsUnderWay;

    /// <summary>The first id of a record counts. Records derived from it need one of their own.</summary>
    public void RegisterRpc(Type type, string rpcID)
    {
        if (!rpcIDs.TryAdd(type, rpcID))
            log.Warning($"'{rpcID}' is already registered as '{type}'.");
    }

    /// <summary>Nobody waits for an answer.</summary>
    public void SendMessage(NakamaMessage message) => TryRPC(message).Forget();

    /// <returns>None when the server gave no answer or refused; the log tells why. A dead line and half an answer fail the task.</returns>
    public async Task<T?> SendDataRequest<T>(NakamaRequest request) where T : NakamaMessage
    {
        request.ExecutionTime = dateTimeProvider.UtcNow;
        string? payload = (await TryRPC(request))?.Payload;
        return string.IsNullOrEmpty(payload) ? null : JsonConvert.DeserializeObject<T>(payload);
    }

    public async Task<IApiRpc?> TryRPC(NakamaMessage? message)
    {
        if (await ValidateMessage(message) is not (true, { } id))
            return null;

        var type = message!.GetType();
        string payload = JsonConvert.SerializeObject(message);
        bool isLogged = !logs_ignoredMessages.Contains(type);
        if (isLogged)
            log.Log($"Now sending {type}(\"{id}\").\nPayload: {PayloadText.Describe(payload)}");

        callsUnderWay++;
        try
        {
            var response = await nakamaAccountService.RpcAsync(id, payload);
            if (response is null)
                log.Error($"Response for {type}(\"{id}\") was null.");
            else if (isLogged && message is NakamaRequest)
                log.Log($"Got response for {type}(\"{id}\"):\n{PayloadText.Describe(response.Payload)}");
            return response;
        }
        catch (Exception exception) when (exception is ApiResponseException or TaskCanceledException)
        {
            // The client calls it off when the server has refused several times.
            log.Error($"RPC \"{id}\" failed:\n{exception}");
            return null;
        }
        finally
        {
            // Only now has the server drawn all the luck that the game drew before.
            if (--callsUnderWay == 0)
                rewardComparison.OnRequestQueueCompleted();
        }
    }

    public async Task<(bool IsValid, string? Id)> ValidateMessage(NakamaMessage? message)
    {
        if (!await nakamaAccountService.IsAuthenticated())
        {
            log.Warning("Cannot send RPCs without authentification.");
            return default;
        }
        if (message is null)
        {
            log.Error("NakamaMessage is NULL.");
            return default;
        }
        if (rpcIDs.TryGetValue(message.GetType(), out string? id))
            return (true, id);
        log.Error($"No ID for {nameof(NakamaMessage)} \"{message.GetType()}\" present in \"{nameof(rpcIDs)}\".");
        return default;
    }
}
