using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Flags;
using Quorvel.Performance;
using Quorvel.Records;

namespace Quorvel.Online;

sealed class StartupResponseProtoHandler(NetworkModel network, IDateTimeProvider clock, ICheckpointService checkpoints) : BaseProtoHandler<StartupResponse>
{
    protected override void Handle(StartupResponse message, bool isSocketPush)
    {
        checkpoints.Checkpoint("StartupResponseReceived");
        network.SelectedServer!.SetServerVersion(message.ServerVersion ?? "");
        clock.SetCurrentServerTime(message.ServerTime);
    }
}

sealed class SocketLoginProtoHandler(NetworkModel network) : BaseProtoHandler<SocketLoginResponse>
{
    protected override void Handle(SocketLoginResponse message, bool isSocketPush) =>
        network.SelectedServer!.SetSocketCredentials(message.Token ?? "", message.Url ?? "");
}

public enum LoggerSocketServer
{
    GameNetwork_SocketServer = 0,
}

sealed class SocketServerPingProtoHandler : BaseProtoHandler<SocketServerPing>
{
    protected override void Handle(SocketServerPing message, bool isSocketPush) =>
        CoreLogger.Log(LoggerSocketServer.GameNetwork_SocketServer, $"PING from socket server: {message.Message}");
}

sealed class GameSpeedResponseProtoHandler(GameSpeedService gameSpeed) : BaseProtoHandler<GameSpeedResponse>
{
    protected override void Handle(GameSpeedResponse message, bool isSocketPush) => gameSpeed.UpdateGameSpeed(message.GameSpeed);
}

sealed class FeatureFlagsResponseProtoHandler(IFeatureFlagsService featureFlags) : BaseProtoHandler<FeatureFlagsResponse>
{
    protected override void Handle(FeatureFlagsResponse message, bool isSocketPush) => featureFlags.UpdateFeatureFlags(message.Features);
}

/// <summary>Requests the game design after it has changed on the server.</summary>
sealed class GameDesignUpdatedPushProtoHandler : BaseProtoHandler<GameDesignUpdatedPush>
{
    public const string RpcId = "gamedesign_request";

    readonly NakamaGateway gateway;
    readonly ICacheDataProvider cache;

    public GameDesignUpdatedPushProtoHandler(NakamaGateway gateway, ICacheDataProvider cache)
    {
        (this.gateway, this.cache) = (gateway, cache);
        gateway.RegisterRpc(typeof(GameDesignRequest), RpcId);
    }

    protected override void Handle(GameDesignUpdatedPush message, bool isSocketPush) =>
        gateway.SendMessage(new GameDesignRequest { Checksum = cache.GetCacheDataChecksum<GameDesignResponse>() });
}

sealed class ListScenarioScriptsResponseProtoHandler(IMessageHubService messageHub) : BaseProtoHandler<ListScenarioScriptsResponse>
{
    protected override void Handle(ListScenarioScriptsResponse message, bool isSocketPush) =>
        messageHub.Publish(new ScenarioMessages.ScriptFilesReceivedMessage([.. message.Scripts]));
}

sealed class CheatResponseProtoHandler(ICheatService cheats) : BaseProtoHandler<CheatResponse>
{
    protected override void Handle(CheatResponse message, bool isSocketPush) => cheats.UpdateCheats(ConvertCheat(message.Cheats));

    internal static List<Cheat> ConvertCheat(List<CheatDto> records) => records.ConvertAll(record =>
    {
        var cheat = new Cheat { Name = record.Type!, Description = record.Description };
        foreach (var parameter in record.Parameters)
            cheat.Params.Add(parameter.Key!, ConvertCheatParam(parameter));
        return cheat;
    });

    static CheatParam ConvertCheatParam(CheatParamDto record) =>
        new() { Id = record.Key!, DefaultValue = record.Value, PossibleValues = [.. record.ValidValues] };
}

/// <summary>The server has sent the token for recovering an account.</summary>
public sealed record RecoveryTokenReceivedMessage(string? Token) : IMessage;

sealed class RecoverPlayerProtoHandler(IMessageHubService messageHub) : BaseProtoHandler<RecoverPlayerDto>
{
    protected override void Handle(RecoverPlayerDto message, bool isSocketPush) => messageHub.Publish(new RecoveryTokenReceivedMessage(message.Token));
}
