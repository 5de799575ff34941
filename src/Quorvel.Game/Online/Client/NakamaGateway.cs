using Nakama;
using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Online;

/// <summary>The way of features to the game server: each says once which procedure takes its records, and then sends them.</summary>
public sealed class NakamaGateway(NakamaClientService nakamaAccountService, IDateTimeProvider dateTimeProvider)
{
    readonly Dictionary<Type, string> rpcIDs = [];

    /// <summary>They would fill the log, and say nothing about the game.</summary>
    readonly List<Type> logs_ignoredMessages = [typeof(TrackingEventDto)];

    readonly LocalLogger log = new(LoggerNakama.Nakama_Gateway);

    /// <summary>The first id of a record counts. Records derived from it need one of their own.</summary>
    public void RegisterRpc(Type type, string rpcID)
    {
        if (!rpcIDs.TryAdd(type, rpcID))
            log.Warning($"'{rpcID}' is already registered as '{type}'.");
    }

    /// <summary>Nobody waits for an answer.</summary>
    public void SendMessage(NakamaMessage message) => TryRPC(message).Forget();

    /// <returns>None when the server gave no answer; the log tells why.</returns>
    public async Task<T?> SendDataRequest<T>(NakamaRequest request) where T : NakamaMessage
    {
        request.ExecutionTime = dateTimeProvider.UtcNow;
        string? payload = (await TryRPC(request))?.Payload;
        if (string.IsNullOrEmpty(payload))
            return null;
        try
        {
            return JsonConvert.DeserializeObject<T>(payload);
        }
        catch (JsonException exception)
        {
            // Half an answer is none: who asked must hear so, or he waits for ever.
            log.Error($"The answer to {request.GetType()} is no {typeof(T).Name}: {exception.Message}");
            return null;
        }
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

        try
        {
            var response = await nakamaAccountService.RpcAsync(id, payload);
            if (response is null)
                log.Error($"Response for {type}(\"{id}\") was null.");
            else if (isLogged && message is NakamaRequest)
                log.Log($"Got response for {type}(\"{id}\"):\n{PayloadText.Describe(response.Payload)}");
            return response;
        }
        catch (Exception exception)
        {
            // A refusal, a silent server and a dead line are the same to whoever asked.
            log.Error($"RPC \"{id}\" failed:\n{exception}");
            return null;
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
