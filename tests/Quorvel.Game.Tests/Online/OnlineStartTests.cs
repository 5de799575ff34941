using Quorvel.Accounts;
using Quorvel.Application;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Online;
using Quorvel.Start;
using Quorvel.StateCharts;

namespace Quorvel.Tests.Online;

/// <summary>Tests the start of an online game, assembled from its states.</summary>
public sealed class OnlineStartTests : OnlineGame, IDisposable
{
    readonly LittleServer server = new();
    AlertMessages.ShowAlertMessage? alert;

    public OnlineStartTests()
    {
        Environment.SetEnvironmentVariable(DotEnvConfig.GAME_SERVER_KEY, LittleServer.Key);
        Hub.Subscribe<AlertMessages.ShowAlertMessage>(message => alert = message, this);
    }

    void IDisposable.Dispose()
    {
        Environment.SetEnvironmentVariable(DotEnvConfig.GAME_SERVER_KEY, null);
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Start_continues_after_a_retried_login_and_loads_the_servers_game_design()
    {
        Resolve<NetworkModel>().SelectServer(server.Host, ServerConfig.LocalId, isProductionEnv: false, isLocalEnv: true);
        server.RefusesLogins = true;
        server.Answer = (id, _) => (200, id switch
        {
            "start_up" => """{"ServerVersion":"1.7"}""",
            "gamedesign_request" => """{"Checksum":"new","Content":[{"typeUid":"TextValidationConfigurationDto","data":"{\"Type\":\"USERNAME\",\"MaxLength\":99}"}]}""",
            _ => "{}",
        });

        bool isOver = false, isPlayerKnown = false;
        Hub.Subscribe<StatupCompleteMessage>(_ => isPlayerKnown = true, this);
        var states = Resolve<StateFactory>();
        var chart = StateChartFactory.Create(editor =>
        {
            var assets = StateChartHelper.AddState(states.Create<InitAssetSystemSetupState>(), editor);
            var login = StateChartHelper.AddState(states.Create<AuthenticateAndStartupState>(), editor);
            var player = StateChartHelper.AddState(states.Create<NakamaStartUpRequestState>(), editor);
            var design = StateChartHelper.AddState(states.Create<NakamaGameDesignRequestState>(), editor);
            var shop = StateChartHelper.AddState(states.Create<InitShopState>(), editor);
            var end = editor.State("End");
            end.Entry(() => isOver = true);
            editor.Initial().Transition().Target(assets);
            assets.Transition().Target(login);
            login.Transition().Target(player);
            player.Transition().Target(design);
            design.Transition().Target(shop);
            shop.Transition().Target(end);
        });

        Game.Do(chart.Start);
        Game.RunUntil(() => alert is not null, 10);
        Assert.Equal((Loca.GetText(LocaKeys.Base.Alerts.NoInternetConnectionHeader), false), (alert!.HeadlineText, isPlayerKnown));

        server.RefusesLogins = false;
        Game.Do(alert.ButtonAction!);
        Game.RunUntil(() => isOver, 10);

        Game.RunUntil(() => server.CountOf("/v2/rpc/shop_get_shop") == 1, 5);
        Assert.True(isPlayerKnown);
        var userId = Resolve<NakamaClientService>().Session!.UserId;
        Assert.Equal((userId, userId), (Resolve<IPlayersDataProvider>().GetOwnPlayer().PlayerId.Value, Resolve<IAccountInfoDataProvider>().GetCurrentAccountText()));
        Assert.Equal(99, Resolve<IGameDefinitionDataProvider>().Get<TextValidationConfigurationDefinition>("USERNAME").MaxLength);
        Assert.NotEmpty(Resolve<IAccountInfoDataProvider>().GetCurrentVersionText());
        Assert.Equal(server.Host, Resolve<ISecureDataService>().Load(NakamaClientService.LastMasterUrlKey));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Reloaded_game_is_not_affected_by_earlier_calls()
    {
        Resolve<NetworkModel>().SelectServer(server.Host, ServerConfig.LocalId, isProductionEnv: false, isLocalEnv: true);
        var before = Resolve<NakamaClientService>();
        before.InitClientAndSocket();
        (before.Client!.GlobalRetryConfiguration, before.Client.Timeout) = (new(baseDelayMs: 1, maxRetries: 0), 2);
        Game.Do(() => before.DeviceIdentifierLogin().Forget());
        Game.RunUntil(() => before.HasSocketConnection && server.HasSocket, 5);
        server.Answer = (_, _) => (LittleServer.Silence, "");
        Resolve<NetworkStateChart>().StartStateMachine();
        var texts = Resolve<StateFactory>().Create<RequestLocaState>();
        Game.Do(StateChartFactory.Create(editor => editor.Initial().Transition().Target(StateChartHelper.AddState(texts, editor))).Start);
        Game.RunUntil(() => server.CountOf("/v2/rpc/loca_request") == 1, 5);
        Task call = null!;
        Game.Do(() => call = before.RpcAsync("start_up", "{}"));
        Game.RunUntil(() => server.CountOf("/v2/rpc/start_up") == 1, 5);

        bool isBack = false, isEndedAgain = false;
        Game.Do(() => Resolve<IApplicationService>().Reload(ReloadReason.LocaleChange, () => isBack = true));
        Game.RunUntil(() => isBack && Scenes.IsLoaded("MainScene"), 10);
        MainScene.Resolve<IMessageHubService>().Subscribe<ApplicationMessages.OnReload>(_ => isEndedAgain = true, this);
        Game.RunUntil(() => call.IsCompleted, 5);
        Game.Step(0.1f);
        Assert.Equal((false, false), (before.HasSocketConnection, isEndedAgain));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Client_that_is_too_old_for_the_server_shows_an_alert()
    {
        Game.Do(() => Resolve<GameExceptionService>().Handle(new("start_up", ErrorType.ClientOutOfDate, null, null, null)));
        Assert.Equal(Loca.GetText(LocaKeys.Base.Alerts.ClientOutOfDateTitle), alert?.HeadlineText);
    }

    [Theory]
    [InlineData("US", "am", "")]
    [InlineData("de", "eu", "")]
    public void Country_determines_the_market(string country, string market, string url) =>
        Assert.Equal((market, url), ServerConfig.GetMarketIdAndMasterUrlFromPlayerRegion(country));
}
