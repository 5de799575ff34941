using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.TrophyEvents;
using Quorvel.Ui;

namespace Quorvel.Tests.TrophyEvents;

public sealed class TrophyEventTests : MainScene
{
    static TrophyEventState State => Resolve<ITrophyEventDataProvider>().GetEventState()!;
    static long Gold => Resolve<IResourcesDataProvider>().GetResourceAmount("gold");

    static void Win(long trophies) => Resolve<IResourceService>().ModifyResource("trophies", trophies);

    [Fact]
    public void Every_trophy_won_counts_and_the_prize_is_paid_once()
    {
        Win(349);
        Assert.False(State.IsActive);
        Win(1);
        Assert.Equal((true, 0), (State.IsActive, State.CurrentProgress));

        Win(50);
        Win(-40);
        Win(15);
        Assert.Equal((65, 50), (State.CurrentProgress, State.LastProgress));

        Game.UtcNow += TimeSpan.FromDays(3);
        Game.Step(2);
        // The last gain is included: 65 trophies reach the tier of 60.
        Assert.Equal((false, 65, false), (State.IsActive, State.LastProgress, State.LastRewardClaimed));

        var tier = Resolve<IGameDefinitionDataProvider>().Get<TrophyEventDefinition>("trophy_event").GetRewardTier(State.LastProgress);
        long gold = Gold;
        Resolve<ITrophyEventService>().ClaimReward(tier, Vector3.Zero);
        Assert.Equal(gold + 150, Gold);

        Game.UtcNow += TimeSpan.FromDays(1);
        Game.Step(2);
        Assert.Equal((true, 0, gold + 150), (State.IsActive, State.CurrentProgress, Gold));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Events_tab_ends_an_event_only_once_while_the_debug_panel_speeds_up_the_game()
    {
        Win(350);
        int updates = 0;
        Resolve<IMessageHubService>().Subscribe<TrophyEventMessages.TrophyEventUpdated>(_ =>
        {
            // Otherwise a failure would be a stack overflow, which ends all tests.
            if (++updates > 20)
                State.EndsAt = DateTime.MaxValue.AddYears(-1);
        }, this);
        Resolve<IUiService>().OpenUi(UiViews.Catalogue.EventsTabPanel);
        Game.RunUntil(() => Game.Touch.Find("EventsTabPanel") != null, 5);
        Resolve<IDateTimeProvider>().SetTimeBoostFactor(100);
        Game.UtcNow += TimeSpan.FromHours(1);
        Game.Step(2);
        Assert.InRange(updates, 1, 10);
    }

    [Fact]
    public void A_new_hero_in_the_prize_is_revealed()
    {
        Win(350);
        Win(1);
        Resolve<ITrophyEventService>().RequestEventEnd();
        var hero = Resolve<IGameDefinitionDataProvider>().Get<ResourceDefinition>("unit_banner");
        Game.Do(() => Resolve<ITrophyEventService>().ClaimReward(new(1, [new ResourceReward(hero, 1, new(hero.DefinitionId, "", ""))]), Vector3.Zero));
        Game.Step(1);
        Assert.NotNull(Game.Touch.Find("UnitRevealPopup"));
    }

    [Fact]
    public void An_uncollected_prize_is_granted_when_the_next_event_starts()
    {
        Win(350);
        Win(60);
        long gold = Gold;
        Resolve<ITrophyEventService>().RequestEventEnd();
        Assert.Equal(gold, Gold);

        // A listener may start the event again while the prize is being granted, which must not pay twice.
        bool hasAsked = false;
        Resolve<IMessageHubService>().Subscribe<ResourceMessages.ResourceUpdatedMessage>(_ =>
        {
            if (!hasAsked)
            {
                hasAsked = true;
                Resolve<ITrophyEventService>().RequestEventStart();
            }
        }, this);
        Resolve<ITrophyEventService>().RequestEventStart();
        Assert.Equal((true, true, gold + 150), (hasAsked, State.IsActive, Gold));
    }
}
