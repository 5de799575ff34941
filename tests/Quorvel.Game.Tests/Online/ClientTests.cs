using Nakama;
using Newtonsoft.Json;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Core.Tests;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.Online;
using Quorvel.Records;
using Quorvel.Rewards;

namespace Quorvel.Tests.Online;

/// <summary>Tests the client against a local server.</summary>
public sealed class ClientTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly LogRecorder log = new();
    readonly LittleServer server = new();
    readonly MessageHubService hub = new(new CoreMessageHubMainChannel());
    readonly SecureDataService secrets;
    readonly (IApplicationService Service, Calls Calls) application = Calls.Of<IApplicationService>();
    readonly Received received = new();
    readonly RewardOutOfSyncDetectionService rewardComparison = new();
    readonly NakamaClientService client;
    readonly NakamaGateway gateway;
    readonly NakamaNotificationHandler notifications;

    public ClientTests()
    {
        Environment.SetEnvironmentVariable(DotEnvConfig.GAME_SERVER_KEY, LittleServer.Key);
        var network = new NetworkModel();
        network.SelectServer(server.Host, "local", isProductionEnv: false, isLocalEnv: true);
        secrets = new(new SecureFile(App.DataPath));
        client = new(network, hub, secrets, application.Service);
        gateway = new(client, new DateTimeProvider(new Watch()), rewardComparison);
        notifications = new(hub, new(new(() => [received])));
        gateway.RegisterRpc(typeof(StartUpRequest), "start_up");
        gateway.RegisterRpc(typeof(AllianceJoinMessage), "alliance_join");
    }

    public void Dispose()
    {
        Environment.SetEnvironmentVariable(DotEnvConfig.GAME_SERVER_KEY, null);
        notifications.Dispose();
        client.Dispose();
        server.Dispose();
        log.Dispose();
        game.Dispose();
    }

    sealed class Watch : IDateTimeWrapper
    {
        public DateTime UtcNow => new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);
    }

    sealed class Received : BaseProtoHandler<PlayerDto>
    {
        public List<string?> Names { get; } = [];

        protected override void Handle(PlayerDto message, bool isSocketPush)
        {
            Assert.True(MainThread.IsCurrent);
            Names.Add(message.DisplayName);
        }
    }

    T Await<T>(Func<Task<T>> start)
    {
        Task<T> task = null!;
        game.Do(() => task = start());
        game.RunUntil(() => task.IsCompleted, 5);
        return task.GetAwaiter().GetResult();
    }

    ISession? LogIn()
    {
        client.InitClientAndSocket();
        client.Client!.GlobalRetryConfiguration = new(baseDelayMs: 1, maxRetries: 1);
        return Await(client.DeviceIdentifierLogin);
    }

    void LogInAndConnect()
    {
        LogIn();
        game.RunUntil(() => client.HasSocketConnection && server.HasSocket, 5);
        game.Step(0.1f);
    }

    IEnumerable<string> Errors => log.Lines.Where(line => line.StartsWith("Error", StringComparison.Ordinal));

    int Reloads => application.Calls.All.Count(call => call.Name == nameof(IApplicationService.Reload));

    [Fact]
    public void Device_logs_in_only_once_and_its_requests_are_answered()
    {
        server.Answer = (id, payload) => (200, id == "start_up" && payload.Contains("2026-01-01T12:00:00Z", StringComparison.Ordinal)
            ? """{"ServerVersion":"1.7","ServerTime":"2026-01-02T03:04:05Z"}""" : "");

        var session = LogIn();
        var answer = Await(() => gateway.SendDataRequest<StartupResponse>(new StartUpRequest()));

        Assert.Equal(("Rosalind", "1.7"), (session!.Username, answer!.ServerVersion));
        Assert.Same(session, Await(client.DeviceIdentifierLogin));
        string login = server.Asked.First().Body;
        Assert.Contains(new SecureFile(App.DataPath).Load("device_identifier"), login, StringComparison.Ordinal);
        Assert.Equal(1, server.CountOf("/v2/account/authenticate/device"));
    }

    [Fact]
    public void Notifications_reach_their_handlers_and_invalid_ones_are_skipped()
    {
        LogInAndConnect();

        server.Notify(999, "{}");
        server.Notify(100, """{"DisplayName":"Tilda","FinishedTutorials":null}""");
        server.Notify(100, """{"DisplayName":"Half""");
        server.Notify(400, "{}");
        server.Notify(100, """{"DisplayName":"Pepe"}""");
        game.RunUntil(() => received.Names.Count == 2, 5);

        Assert.Equal(["Tilda", "Pepe"], received.Names);
        Assert.Collection(
            Errors,
            error => Assert.Contains("notification with Code '999' is not handled", error, StringComparison.Ordinal),
            error => Assert.Contains("failed to parse notification content into type PlayerDto", error, StringComparison.Ordinal));
    }

    [Fact]
    public void Socket_receives_a_message_as_long_as_a_game_design()
    {
        LogInAndConnect();
        string name = new('a', 3 << 20);
        server.Notify(100, $$"""{"DisplayName":"{{name}}"}""");
        game.RunUntil(() => received.Names.Count == 1, 5);
        Assert.Equal(name, received.Names[0]);
    }

    [Fact]
    public void Socket_connects_even_if_the_session_has_expired_meanwhile()
    {
        server.SessionLength = TimeSpan.FromSeconds(-1);
        LogIn();
        server.SessionLength = TimeSpan.FromHours(1);
        game.RunUntil(() => client.HasSocketConnection, 10);
        Assert.Equal(0, Reloads);
    }

    [Fact]
    public void Socket_reconnects_after_a_broken_connection()
    {
        LogInAndConnect();

        server.BreakSockets();
        game.RunUntil(() => server.CountOf("/ws") == 2 && client.HasSocketConnection && server.HasSocket, 10);
        game.Step(0.1f);
        server.Notify(100, """{"DisplayName":"Anouk"}""");

        game.RunUntil(() => received.Names.Count > 0, 5);
        Assert.Equal(0, Reloads);
    }

    [Theory]
    [InlineData(200, "", null)]
    [InlineData(200, """{"ServerVersion":"1.""", typeof(JsonReaderException))]
    [InlineData(200, """{"ServerTime":"soup"}""", typeof(JsonReaderException))]
    [InlineData(500, "The stove is off.", null)]
    [InlineData(LittleServer.Silence, "", typeof(TimeoutException))]
    public void Refused_request_returns_null_and_a_broken_answer_fails(int status, string payload, Type? failure)
    {
        LogIn();
        server.Answer = (_, _) => (status, payload);
        client.Client!.Timeout = 1;

        StartupResponse? answer = null;
        var thrown = Record.Exception(() => answer = Await(() => gateway.SendDataRequest<StartupResponse>(new StartUpRequest())));

        Assert.Equal((null, failure), (answer, thrown?.GetType()));
        Assert.Equal(status == 200 ? 0 : 1, Reloads);
    }

    [Fact]
    public void Random_rewards_are_compared_with_the_server_once_all_calls_are_answered()
    {
        LogIn();
        rewardComparison.AddRewardsReceivedResponse(new() { Rewards = [new() { Parents = [new() { RewardId = "luck", SeedInfo = new() { Seed = 7 } }] }] });

        game.Do(() => gateway.SendMessage(new AllianceJoinMessage()));
        Assert.Silent(Errors);
        game.RunUntil(() => Errors.Any(), 5);
        Assert.Contains("Chest reward out of sync", Assert.Single(Errors), StringComparison.Ordinal);
    }

    [Fact]
    public void Refused_login_can_be_retried_and_logs_no_secrets()
    {
        server.RefusesLogins = true;
        Assert.Null(LogIn());
        server.RefusesLogins = false;
        Assert.NotNull(LogIn());

        string identifier = secrets.Load("device_identifier");
        Assert.Contains(log.Lines, line => line.Contains("Failed to authenticate", StringComparison.Ordinal));
        Assert.DoesNotContain(log.Lines, line => line.Contains(identifier, StringComparison.Ordinal) || line.Contains(client.Session!.AuthToken, StringComparison.Ordinal));
        Assert.Equal(0, Reloads);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Login_is_cancelled_silently_when_the_client_is_disposed(bool isRefused)
    {
        server.RefusesLogins = isRefused;
        client.InitClientAndSocket();
        List<IMessage> said = [];
        hub.WatchAll(said.Add, this);

        Assert.Throws<OperationCanceledException>(() => Await(() =>
        {
            var login = client.DeviceIdentifierLogin();
            client.Dispose();
            return login;
        }));
        Assert.Empty(said);
        Assert.Null(client.Session);
    }

    [Theory]
    [InlineData(200)]
    [InlineData(500)]
    public void Call_is_cancelled_silently_when_the_client_is_disposed(int status)
    {
        LogIn();
        server.Answer = (_, _) => (status, """{"ServerVersion":"1.7"}""");
        Assert.Throws<OperationCanceledException>(() => Await(() =>
        {
            var call = gateway.SendDataRequest<StartupResponse>(new StartUpRequest());
            client.Dispose();
            return call;
        }));
        Assert.Silent(Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Expired_session_is_renewed_or_ends(bool isRefused)
    {
        server.SessionLength = TimeSpan.FromSeconds(-1);
        LogIn();
        (server.RefusesToRenew, server.SessionLength) = (isRefused, TimeSpan.FromHours(1));

        Assert.Equal(!isRefused, Await(client.IsAuthenticated));
        Assert.Equal((isRefused, isRefused ? 1 : 0), (client.Session is null, Reloads));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Concurrent_calls_renew_a_session_once_and_do_not_undo_a_logout(bool logsOut)
    {
        server.SessionLength = TimeSpan.FromSeconds(-1);
        string first = LogIn()!.AuthToken;
        // Waits for the socket's own renewal, which the server answers with another expired session.
        game.RunUntil(() => client.Session!.AuthToken != first, 5);
        int before = server.CountOf("/v2/account/session/refresh");
        server.SessionLength = TimeSpan.FromHours(1);

        bool[] answers = Await(() =>
        {
            var calls = Task.WhenAll(Enumerable.Range(0, 5).Select(_ => client.IsAuthenticated()));
            if (logsOut)
                client.ForceDisconnect();
            return calls;
        });

        Assert.Equal((!logsOut, !logsOut, before + 1), (answers.All(isIn => isIn), client.Session is not null, server.CountOf("/v2/account/session/refresh")));
    }

    [Fact]
    public void Nothing_is_sent_without_a_login()
    {
        client.InitClientAndSocket();
        game.Do(() => gateway.SendMessage(new AllianceJoinMessage()));
        game.Step(0.1f);
        Assert.Empty(server.Asked);

        LogIn();
        game.Do(() => gateway.SendMessage(new AllianceKickMessage()));
        game.Do(() => gateway.SendMessage(new AllianceJoinMessage { AllianceId = 7 }));
        game.RunUntil(() => server.CountOf("/v2/rpc/alliance_join") == 1, 5);
        Assert.Contains("No ID for", Assert.Single(Errors), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Logout_deletes_the_credentials_even_if_the_server_is_unreachable(bool isServerThere)
    {
        LogInAndConnect();
        foreach (string key in (string[])[NakamaClientService.PREFS_EMAIL, NakamaClientService.PREFS_PASSWORD, NakamaClientService.LastMasterUrlKey])
            secrets.Save(key, "soup");
        if (!isServerThere)
            server.Dispose();

        Await(async () => { await Task.WhenAll(client.Logout(deleteLastServerUrl: false), client.Logout(deleteLastServerUrl: true)); return 0; });

        Assert.Equal((false, false, true), (
            secrets.Contains(NakamaClientService.PREFS_EMAIL), secrets.Contains(NakamaClientService.PREFS_PASSWORD), secrets.Contains(NakamaClientService.LastMasterUrlKey)));
        Assert.Equal((null, 1), (client.Session, Reloads));
    }

    [Fact]
    public void Server_times_are_converted_to_local_time_and_other_formats_rejected()
    {
        var noon = new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        Assert.Equal(noon.ToLocalTime(), DateTimeHelper.ParseNullable("2026-01-01T12:00:00Z"));
        Assert.All(["2026-01-01T12:00:00", "2026-01-01T12:00:00.5Z", "1/1/2026", null], text => Assert.Null(DateTimeHelper.ParseNullable(text)));
    }

    [Fact]
    public void Payloads_are_logged_without_secrets()
    {
        string packed = Newtonsoft.Json.JsonConvert.SerializeObject(new { userPassword = "a\"b" });
        string text = PayloadText.Describe(Newtonsoft.Json.JsonConvert.SerializeObject(
            new { Token = "key1", Name = "Pepe", data = packed, Inner = new[] { new { email = "p@q" } } }));

        Assert.Contains("Pepe", text, StringComparison.Ordinal);
        Assert.DoesNotContain("key1", text, StringComparison.Ordinal);
        Assert.DoesNotContain("a\\", text, StringComparison.Ordinal);
        Assert.DoesNotContain("p@q", text, StringComparison.Ordinal);
    }
}
