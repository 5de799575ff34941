using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Notifications;

namespace Quorvel.Tests.Notifications;

public sealed class NotificationTests : MainScene
{
    const int Session = 2, Crafting = 3;

    public NotificationTests() => Resolve<INotificationsServiceHandler>().Initialize();

    static void Pause(bool isPaused) => Resolve<IMessageHubService>().Publish(new ApplicationStateMessages.OnPauseMessage(isPaused));

    static NotificationDetails? Planned(int id) => Resolve<INotificationsService>().Scheduled.FirstOrDefault(details => details.NotificationId == id);

    static double HoursUntil(int id) => (Planned(id)!.FireTime.ToUniversalTime() - Resolve<IDateTimeProvider>().UtcNow).TotalHours;

    [Fact]
    public void Whoever_leaves_is_called_back_after_a_while_and_to_a_pot_that_has_long_been_empty()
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
    public void One_that_is_tried_out_stays_as_it_was_wanted()
    {
        var date = Resolve<IDateTimeProvider>().UtcNow.AddHours(1);
        Resolve<SessionNotificationHandler>().ScheduleDebugNotification(date);
        Pause(true);
        Pause(false);
        Assert.Equal(1, HoursUntil(Session), 0.01);
    }

    [Fact]
    public void A_touch_on_what_the_castle_had_to_tell_leads_there()
    {
        int led = 0;
        Resolve<IMessageHubService>().Subscribe<GameStateMessages.ChangeStateMessage>(_ => led++, this);
        var service = Resolve<INotificationsServiceHandler>();
        service.OnOpenedFromNotification("Something else");
        Assert.Equal(0, led);
        Pause(true);
        service.OnOpenedFromNotification(Planned(Crafting)!.Title);
        Assert.Equal(1, led);
    }
}
