using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.TrophyEvents;

/// <summary>The trophy event: the player's progress while it is active, then their prize, and the time until the next event.</summary>
public sealed class EventsTabPresenter : UiPresenter
{
    [Authored] SceneObject eventActivePanel = null!;
    [Authored] SceneObject eventNonActivePanel = null!;
    [Authored] EventTabEndView eventEndView = null!;
    [Authored] TimeText eventTimeText = null!;
    [Authored] TimeText nonActiveEventText = null!;
    [Authored] Text trophiesWon = null!;
    [Authored] RowList tiers = null!;

    /// <summary>Shown between events: the next event's rewards, and a note for players who won nothing in the last one.</summary>
    [Authored] RowList comingTiers = null!;
    [Authored] SceneObject noPrize = null!;

    /// <summary>The progress towards the highest tier, with a star for each tier.</summary>
    [Authored] Slider race = null!;
    [Authored] RowList stars = null!;

    [Inject] readonly ITrophyEventDataProvider trophyEvent = null!;
    [Inject] readonly ITrophyEventService service = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IDateTimeProvider clock = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    TrophyEventDefinition Definition => definitions.Get<TrophyEventDefinition>(TrophyEventDefinition.Id);

    protected override void OnOpening()
    {
        messageHub.Subscribe<TrophyEventMessages.TrophyEventUpdated>(_ => SetView(), this);
        ticks.Subscribe(UpdateEventTime, TriggerType.OncePerSecond);
        SetView();
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        ticks.Unsubscribe(UpdateEventTime, TriggerType.OncePerSecond);
    }

    void SetView()
    {
        if (trophyEvent.GetEventState() is not { } state)
            return;

        var prize = state.IsActive || state.LastRewardClaimed ? null : Definition.GetRewardTier(state.LastProgress);
        eventActivePanel.SetActive(state.IsActive);
        eventEndView.Owner.SetActive(prize is not null);
        eventNonActivePanel.SetActive(!state.IsActive && prize is null);
        if (state.IsActive)
            SetActiveView(state.CurrentProgress);
        else if (prize is not null)
            eventEndView.SetView(state.LastProgress, prize);
        else
            ShowPause(hasWonNothing: !state.LastRewardClaimed);

        // Only the timer starts the next event. Events are scheduled by the device's clock, but the debug panel can speed up the game's: an event started
        // here might be over already, and this method would end it and start another, without end.
        if (ShowTimeLeft(state) <= TimeSpan.Zero && state.IsActive)
            service.RequestEventEnd();
    }

    void ShowPause(bool hasWonNothing)
    {
        noPrize.SetActive(hasWonNothing);
        comingTiers.Show<TrophyEventTierView, RewardTier>(
            [.. Definition.RewardTiers.OrderByDescending(tier => tier.RequiredResourceAmount)], (row, tier) => row.Show(tier, progress: 0));
    }

    void SetActiveView(long progress)
    {
        trophiesWon.SetFormatted("{0}", progress);
        var next = Definition.RewardTiers.Where(tier => tier.RequiredResourceAmount > progress).MinBy(tier => tier.RequiredResourceAmount);
        var prize = Definition.GetRewardTier(progress);
        List<RewardTier> sorted = [.. Definition.RewardTiers.OrderByDescending(tier => tier.RequiredResourceAmount)];
        tiers.Show<TrophyEventTierView, RewardTier>(sorted, (row, tier) => row.Show(tier, progress, isNext: tier == next, isPrize: tier == prize));
        (race.Max, race.Value) = (sorted[0].RequiredResourceAmount, progress);
        stars.Show<TrophyEventStarView, RewardTier>(sorted, (star, tier) => star.Show(tier.RequiredResourceAmount, progress, sorted[0].RequiredResourceAmount));
    }

    /// <summary>Ends the event, or starts the next one, when its time has come.</summary>
    void UpdateEventTime(float dt)
    {
        if (trophyEvent.GetEventState() is not { } state || ShowTimeLeft(state) > TimeSpan.Zero)
            return;
        if (state.IsActive)
            service.RequestEventEnd();
        else
            service.RequestEventStart();
    }

    TimeSpan ShowTimeLeft(TrophyEventState state)
    {
        var left = clock.GetTimeUntil(state.EndsAt);
        (state.IsActive ? eventTimeText : nonActiveEventText).SetTime(left > TimeSpan.Zero ? left : TimeSpan.Zero);
        return left;
    }
}

/// <summary>A star on the progress bar, at the position of its tier.</summary>
public sealed class TrophyEventStarView : UiBehaviour
{
    [Authored] Text amount = null!;
    [Authored] SceneObject reachedState = null!;

    public void Show(long trophies, long progress, long end)
    {
        amount.SetFormatted("{0}", trophies);
        reachedState.SetActive(trophies <= progress);
        Rect.AnchorMin = Rect.AnchorMax = new((float)trophies / end, 1);
    }
}

/// <summary>A tier with its required trophies and rewards.</summary>
public sealed class TrophyEventTierView : Component
{
    const float SurpassedAlpha = 0.45f;

    [Authored] Text amount = null!;
    [Authored] Text toGo = null!;
    [Authored] SceneObject nextState = null!;
    [Authored] SceneObject prizeState = null!;
    [Authored] SceneObject aheadState = null!;
    [Authored] CanvasGroup look = null!;
    [Authored] RowList rewards = null!;

    /// <param name="isPrize">Whether this is the highest tier reached. Only this one pays out, so lower ones are faded.</param>
    public void Show(RewardTier tier, long progress, bool isNext = false, bool isPrize = false)
    {
        var isReached = tier.RequiredResourceAmount <= progress;
        amount.SetFormatted("{0}", tier.RequiredResourceAmount);
        toGo.Content = isNext ? Loca.GetText(LocaKeys.Base.RewardPanel.RemainingItems, [tier.RequiredResourceAmount - progress]) : "";
        nextState.SetActive(isNext);
        prizeState.SetActive(isPrize);
        aheadState.SetActive(!isReached && !isNext);
        look.Alpha = isReached && !isPrize ? SurpassedAlpha : 1;
        rewards.Show<CollectableView, IReward>(tier.Rewards, (card, reward) => card.ShowReward(reward));
    }
}

/// <summary>The prize of a finished event, with a button to collect it.</summary>
public sealed class EventTabEndView : Component
{
    [Authored] Text trophyCountText = null!;
    [Authored] SceneObject collectButton = null!;
    [Authored] RowList rewards = null!;

    [Inject] readonly ITrophyEventService service = null!;

    RewardTier? rewardTier;

    public void SetView(long trophies, RewardTier tier)
    {
        rewardTier = tier;
        trophyCountText.Content = trophies.ToString(CultureInfo.InvariantCulture);
        rewards.Show<CollectableView, IReward>(tier.Rewards, (card, reward) => card.ShowReward(reward));
    }

    [AuthoredAction] public void OnCollectClicked() => service.ClaimReward(rewardTier, collectButton.Transform.Position);
}
