using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Performance;
using Quorvel.Records;
using Quorvel.Shop;

namespace Quorvel.Online;

/// <summary>Requests everything the server knows about the player.</summary>
public sealed class StartUpRequest : NakamaRequest;

static class OnlineAlerts
{
    public static void ShowNoConnection(this IMessageHubService messageHub, Action retry)
    {
        string reload = Loca.GetText(LocaKeys.Base.Generic.Reload);
        messageHub.Publish(new AlertMessages.ShowAlertMessage(
            Loca.GetText(LocaKeys.Base.Alerts.NoInternetConnectionHeader), Loca.GetText(LocaKeys.Base.Alerts.NoInternetConnection, [reload]),
            reload, retry, ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));
    }
}

public sealed class NakamaStartUpRequestState(NakamaGateway gateway, IPlayersDataProvider players) : AActivityStateChartState
{
    protected override void OnEntry() => gateway.RegisterRpc(typeof(StartUpRequest), "start_up");
    protected override void OnDoActivity() => Request().Forget();

    async Task Request()
    {
        if (await gateway.SendDataRequest<StartupResponse>(new StartUpRequest()) is null)
        {
            CoreLogger.Error(LoggerGame.Game_Boot, "Start Up Request failed.");
            return;
        }

        players.GetOwnPlayer().LastMatchType = BattleType.UnknownBattleType;
        messageHubService.Publish(new StatupCompleteMessage());
        Complete();
    }
}

public sealed class NakamaGameDesignRequestState(
    NakamaGateway gateway, ProtoHandlerService records, ICacheDataProvider cache, ICheckpointService checkpoints) : AActivityStateChartState
{
    protected override void OnEntry() => gateway.RegisterRpc(typeof(GameDesignRequest), GameDesignUpdatedPushProtoHandler.RpcId);
    protected override void OnDoActivity() => Request().Forget();

    async Task Request()
    {
        var request = new GameDesignRequest { Checksum = cache.GetCacheDataChecksum<GameDesignResponse>() };
        if (await gateway.SendDataRequest<GameDesignResponse>(request) is not { } response)
        {
            CoreLogger.Error(LoggerGame.Game_Boot, "GameDesignRequest failed!");
            return;
        }

        checkpoints.Checkpoint("GameDesignDataReceived");
        await records.Handle(response, isSocketPush: false, warnIfNotHandled: true);
        Complete();
    }
}

/// <summary>Requests the shop's offers without waiting for them, as the game can be played without a shop.</summary>
sealed class InitShopState(ServerShopModel shop, IShopServiceHandler store, ICheckpointService checkpoints) : AStateChartState
{
    const string Operation = "init-shop";

    protected override void OnEntry()
    {
        PerformanceTracker.TrackOperation(Operation, OnlineStart.BootState);
        CoreLogger.Log(LoggerGame.Game_Boot, "Init shop");
        store.InitializeShop();
        shop.RequestShop();
        PerformanceTracker.FinishOperation(Operation);
        checkpoints.Checkpoint("ShopInitialized");
    }
}

static class OnlineStart
{
    /// <summary>The performance operation that contains all others of the start.</summary>
    public const string BootState = "boot-state";
}
