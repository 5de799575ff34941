using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.Notifications;

namespace Quorvel.Tests.Notifications;

public sealed class NotificationTests : MainScene
{
    const int Session = 2, Crafting = 3;

    public NotificationTests() => Resolve<INotificationsServiceHandler>().Initialize(pushNotificationsEnabled: true);

    static void Pause(bool isPaused) => Resolve<IMessageHubService>().Publish(new ApplicationStateMessages.OnPauseMessage(isPaused));

    static NotificationDetails? Planned(int id) => Resolve<DesktopNotifications>().Scheduled.FirstOrDefault(details => details.NotificationId == id);

    static double HoursUntil(int id) => (Planned(id)!.FireTime.ToUniversalTime() - Resolve<IDateTimeProvider>().UtcNow).TotalHours;

    [Fact]
    public void Leaving_the_game_schedules_reminders_of_the_session_and_of_an_empty_pot()
    {
        Pause(true);
        Assert.Equal(8, HoursUntil(Session), 0.01);
        Assert.Equal(12, HoursUntil(Crafting), 0.01);
        Pause(false);
        Assert.Null(Planned(Session));

        var spell = Resolve<IGameDefinitionDataProvider>().Get<SpellDefinition>("spell_petrify");
        Resolve<ICraftingService>().StartCrafting(spell, 6);
        Assert.Equal(13, HoursUntil(Crafting), 0.01);
        Pause(true);
        Assert.Equal(13, HoursUntil(Crafting), 0.01);
    }

    [Fact]
    public void Debug_notification_is_not_rescheduled()
    {
        var date = Resolve<IDateTimeProvider>().UtcNow.AddHours(1);
        Resolve<SessionNotificationHandler>().ScheduleDebugNotification(date);
        Pause(true);
        Pause(false);
        Assert.Equal(1, HoursUntil(Session), 0.01);
    }

    [Fact]
    public void Touching_a_castle_notification_leads_to_the_castle()
    {
        int led = 0;
        Resolve<IMessageHubService>().Subscribe<GameStateMessages.ChangeStateMessage>(_ => led++, this);
        var service = Resolve<INotificationsServiceCallbacks>();
        service.OnOpenedFromNotification(new("Something else", ""));
        Assert.Equal(0, led);
        Pause(true);
        service.OnOpenedFromNotification(new(Planned(Crafting)!.Title, ""));
        Assert.Equal(1, led);
    }

    [Fact]
    public void Automatic_notification_ids_are_reused_after_delivery()
    {
        var service = Resolve<INotificationsServiceHandler>();
        var soon = Resolve<IDateTimeProvider>().UtcNow.AddSeconds(5);
        // 1 to 3 are reserved for the game's own notifications, whether or not these are scheduled.
        Assert.Equal((0, 4), (service.ScheduleNotification(soon, "First\\nline", ""), service.ScheduleNotification(soon.AddHours(1), "Later", "")));
        Assert.Equal("First\nline", Planned(0)!.Title);
        service.CancelNotification(service.ScheduleNotification(soon.AddHours(1), "Cook\\Quit", ""));

        Game.Step(8);
        Assert.Null(Planned(0));
        Assert.NotNull(Planned(4));
        Assert.Equal(0, service.ScheduleNotification(soon.AddHours(1), "Next", ""));

        int id;
        do
            id = service.ScheduleNotification(soon.AddHours(1), "One of too many", "");
        while (id >= 0);
        service.CancelNotification(id);
        Assert.NotNull(Planned(999));
    }

    [Fact]
    public void Notification_id_stays_in_use_until_due_in_time_zones_behind_UTC()
    {
        var service = Resolve<INotificationsServiceHandler>();
        var (zone, later) = (Environment.GetEnvironmentVariable("TZ"), Resolve<IDateTimeProvider>().UtcNow.AddHours(1));
        try
        {
            SetZone("America/Los_Angeles");
            Assert.NotEqual(service.ScheduleNotification(later, "First", ""), service.ScheduleNotification(later, "Second", ""));
        }
        finally
        {
            SetZone(zone);
        }

        static void SetZone(string? name)
        {
            Environment.SetEnvironmentVariable("TZ", name);
            TimeZoneInfo.ClearCachedData();
        }
    }
}

public sealed class GatewayTests
{
    sealed class Gateway(int answer) : ICoreNetworkHttp
    {
        public string Heard = "";

        public void Put<TPayload, TReturnType>(
            TPayload payload, string url, HttpSuccessCallback<TReturnType> onSuccess, HttpErrorCallback onError, IReadOnlyDictionary<string, List<string>> headers)
        {
            Heard = $"PUT {url} {string.Join(' ', headers.Select(header => $"{header.Key}:{header.Value[0]}").Order())} {payload}";
            if (answer < 300)
                onSuccess(default!, new(answer, ""));
            else
                onError("Conflict", new(answer, "No room"));
        }
    }

    sealed class Listener : INotificationsServiceCallbacks
    {
        public List<string> Heard { get; } = [];
        public void OnInitializationSuccessful() => Heard.Add("ready");
        public void OnInitializationFailed(NotificationsError error) => Heard.Add("not ready");
        public void OnGatewayRegistrationSuccessful() => Heard.Add("registered");
        public void OnGatewayRegistrationFailed(NotificationsError error) => Heard.Add($"{error.ErrorCode} {error.Message}");
        public void OnOpenedFromNotification(ReceivedNotification receivedNotification) { }
        public void OnNotificationReceived(ReceivedNotification receivedNotification) { }
    }

    [Theory]
    [InlineData(200, true, "registered")]
    [InlineData(409, true, "GatewayRegistrationFailed Gateway registration error: [409]Conflict\nNo room]")]
    [InlineData(200, false, "")]
    public void Device_registers_with_the_push_gateway_if_configured(int answer, bool wanted, string told)
    {
        using var game = HeadlessHost.Start();
        var gateway = new Gateway(answer);
        var listener = new Listener();
        new NotificationsService(new NativeWrapperMock()).Initialize(
            new(NotificationsEnvironment.Production, NotificationsType.LocalAndRemote, wanted), listener, null!,
            new NotificationsNetwork(gateway, new DeviceInfoService(), "https://gateway.example/devices", new Dictionary<string, List<string>> { ["Accept"] = ["text/plain"] }));

        Assert.Equal(wanted ? ["ready", told] : ["ready"], listener.Heard);
        if (wanted)
            Assert.Matches(
                "^PUT https://gateway.example/devices Accept:text/plain Content-Type:application/json "
                    + ".\"service\":\"fcm\",\"id\":\"[0-9a-f-]{36}\",\"token\":\"MockDeviceToken\",\"user_agent\"",
                gateway.Heard);
    }
}
