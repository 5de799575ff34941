using Nakama;
using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;
using Quorvel.Rewards;

namespace Quorvel.Online;

/// <summary>Sends the messages of features to the game server. Each feature registers the procedures for its messages first.</summary>
public sealed class NakamaGateway(
    NakamaClientService nakamaAccountService, IDateTimeProvider dateTimeProvider, RewardOutOfSyncDetectionService rewardComparison)
{
    readonly Dictionary<Type, string> rpcIDs = [];

    /// <summary>Messages that would flood the log without telling anything about the game.</summary>
    readonly List<Type> logs_ignoredMessages = [typeof(TrackingEventDto)];

    readonly LocalLogger log = new(LoggerNakama.Nakama_Gateway);
    int callsUnderWay;

    /// <summary>Only the first id of a type counts. Derived types need their own.</summary>
    public void RegisterRpc(Type type, string rpcID)
    {
        if (!rpcIDs.TryAdd(type, rpcID))
            log.Warning($"'{rpcID}' is already registered as '{type}'.");
    }

    /// <summary>Sends without waiting for an answer.</summary>
    public void SendMessage(NakamaMessage message) => TryRPC(message).Forget();

    /// <returns>Null if the server refused or didn't answer; the log tells why. The task fails if the connection breaks or the answer is incomplete.</returns>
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
            // The client cancels the call after several refusals.
            log.Error($"RPC \"{id}\" failed:\n{exception}");
            return null;
        }
        finally
        {
            // Only now has the server drawn as many random numbers as the game.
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
