using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Flags;
using Quorvel.Localization;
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

/// <summary>The designers have changed something: asks for it.</summary>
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

/// <summary>Texts that were mended after the game went out.</summary>
sealed class LocaResponseProtoHandler(ICacheDataProvider cache, IMessageHubService messageHub, ICheckpointService checkpoints) : BaseProtoHandler<LocaResponse>
{
    protected override void Handle(LocaResponse message, bool isSocketPush)
    {
        checkpoints.Checkpoint("LocaReceived");
        // By its name only: a number would count as a locale, too.
        if (message.Locale is null || !Enum.GetNames<Locale>().Contains(message.Locale))
        {
            CoreLogger.Error(LoggerGame.Game_Loca, $"Response returned invalid locale: {message.Locale}");
            return;
        }

        string suffix = $"{message.Locale}, Checksum: {message.Checksum}";
        if (message.UseFallback)
        {
            CoreLogger.Log(LoggerGame.Game_Loca, "LocaResponse received. Fallback should be used");
            if (!cache.HasCachedData<LocaResponse>())
                return;
            cache.DeleteCachedData<LocaResponse>();
        }
        else
        {
            CoreLogger.Log(LoggerGame.Game_Loca, $"LocaResponse received. Locale: {suffix}");
            if (message.Translations.Count == 0)
            {
                CoreLogger.Log(LoggerGame.Game_Loca, $"LocaResponse returned no translations. Reusing cached translations. Locale: {suffix}");
                return;
            }

            CoreLogger.Log(LoggerGame.Game_Loca, $"LocaResponse returned new translations. Storing to cache. Locale: {suffix}");
            cache.AddDataToCache(message, message.Checksum ?? "");
        }

        messageHub.Publish(new LocalizationMessages.BackendLocalizationLoaded(Enum.Parse<Locale>(message.Locale)));
    }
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

/// <summary>With it a player gets an account back.</summary>
public sealed record RecoveryTokenReceivedMessage(string? Token) : IMessage;

sealed class RecoverPlayerProtoHandler(IMessageHubService messageHub) : BaseProtoHandler<RecoverPlayerDto>
{
    protected override void Handle(RecoverPlayerDto message, bool isSocketPush) => messageHub.Publish(new RecoveryTokenReceivedMessage(message.Token));
}
