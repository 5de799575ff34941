using System.Collections;
using System.Globalization;
using System.Numerics;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Rewards;

namespace Quorvel.TrophyEvents;

public interface ITrophyEventService
{
    void InitializeOfflineMode();
    void UpdateState(TrophyEventState state);

    /// <param name="rewardTier">null when the player reached none.</param>
    /// <param name="source">Where the rewards begin to fly.</param>
    void ClaimReward(RewardTier? rewardTier, Vector3 source);

    /// <summary>Begins an event unless one runs. Whether the pause is over is for the caller to know.</summary>
    void RequestEventStart();
    void RequestEventEnd();

    /// <summary>The prize of a race that was paid out because the player had not collected it. Told once.</summary>
    List<IReward> TakeUnfetchedPrize();

    /// <summary>An end that was set while the device's clock was wrong comes no later than one that is set now.</summary>
    DateTime Limit(DateTime endsAt, bool isActive);
}

public enum TrophyEventLoggerEnum
{
    TrophyEvent = 0,
}

/// <summary>An event comes, counts the trophies that are won, and leaves; after a pause comes the next.</summary>
public sealed class TrophyEventService(
    TrophyEventModel model,
    IGameDefinitionDataProvider definitions,
    IRewardService rewardService,
    IResourcesDataProvider resources,
    IArenaLadderDataProvider arenaLadder,
    ICoroutineService routines,
    IMessageHubService messageHub) : ITrophyEventService, IInitializable, IDisposable
{
    static readonly object aSecond = Wait.Seconds(1);

    readonly List<IReward> unfetched = [];
    Routine? waiting;

    TrophyEventDefinition Definition => definitions.Get<TrophyEventDefinition>(TrophyEventDefinition.Id);

    /// <summary>Once and for all, as its tab: a lost duel stops no race.</summary>
    bool IsUnlocked => Math.Max(resources.GetResourceAmount(ResourceIds.Trophies), arenaLadder.GetLadderProgress().MaxProgress) >= Definition.UnlockTrophyAmount;

    public void Initialize() => messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);

    public void Dispose()
    {
        messageHub.UnsubscribeAll(this);
        routines.StopCoroutine(waiting);
    }

    public void InitializeOfflineMode()
    {
        if (IsUnlocked)
            RequestEventStart();
        else
            model.SetState(new(0, false, DateTime.MinValue, false, 0));
    }

    public void UpdateState(TrophyEventState state)
    {
        model.SetState(state);
        messageHub.Publish(new TrophyEventMessages.TrophyEventUpdated());
        Track();
    }

    public void ClaimReward(RewardTier? rewardTier, Vector3 source)
    {
        if (rewardTier is null || model.State is not { LastRewardClaimed: false } state)
        {
            CoreLogger.Error(TrophyEventLoggerEnum.TrophyEvent, "Empty reward tier");
            return;
        }

        // First the mark, then the goods: rewards that fail half-way must not be paid twice.
        state.LastRewardClaimed = true;
        var gained = rewardService.GainRewards(rewardTier.Rewards, rewardTier, new FlyingResourceOrigin(source));
        messageHub.Publish(new TrophyEventMessages.TrophyEventUpdated());
        messageHub.Publish(new RewardMessages.ShowNewUnits(gained));
    }

    public void RequestEventStart()
    {
        var isActive = model.State is { IsActive: true };
        CoreLogger.Info(
            LoggerGame.Game_GameStates,
            $"Request event start - Active: {isActive}, LastRewardClaimed: {model.State is { LastRewardClaimed: true }}, Event unlocked: {IsUnlocked}");
        if (isActive || !IsUnlocked)
            return;

        // A prize that was not collected before the next race is paid out now. Here, too, the mark comes before the goods.
        if (model.State is { LastRewardClaimed: false } last && Definition.GetRewardTier(last.LastProgress) is { } tier)
        {
            last.LastRewardClaimed = true;
            unfetched.AddRange(rewardService.GainRewards(tier.Rewards, tier, flyingResources: null));
        }
        UpdateState(new(0, true, Time.UtcNow + Definition.Duration, false, 0));
    }

    public List<IReward> TakeUnfetchedPrize()
    {
        List<IReward> prize = [.. unfetched];
        unfetched.Clear();
        return prize;
    }

    public DateTime Limit(DateTime endsAt, bool isActive)
    {
        var latest = Time.UtcNow + (isActive ? Definition.Duration : Definition.WaitTime);
        return endsAt < latest ? endsAt : latest;
    }

    public void RequestEventEnd()
    {
        if (model.State is not { } state)
            return;

        state.IsActive = false;
        // From the planned end on: who comes late does not wait longer.
        state.EndsAt += Definition.WaitTime;
        // The last gain counts too.
        state.LastProgress = state.CurrentProgress;
        messageHub.Publish(new TrophyEventMessages.TrophyEventUpdated());
        Track();
    }

    void Track()
    {
        routines.StopCoroutine(waiting);
        waiting = null;
        if (model.State is not { } state)
        {
            CoreLogger.Warning(LoggerGame.Game_GameStates, "Trophy event not initialized.");
            return;
        }

        if (!IsUnlocked)
            return;
        CoreLogger.Info(LoggerGame.Game_GameStates, $"Track trophy event - Event active: {state.IsActive}");
        waiting = routines.StartCoroutine(WaitForEnd(state));
    }

    /// <summary>Looks at the clock again and again: a device that slept would otherwise add its sleep to the event.</summary>
    IEnumerator WaitForEnd(TrophyEventState state)
    {
        CoreLogger.Info(
            LoggerGame.Game_GameStates,
            string.Create(CultureInfo.InvariantCulture, $"Wait for end of trophy event: {(state.EndsAt - Time.UtcNow).TotalSeconds:0}s"));
        yield return null;
        while (Time.UtcNow < state.EndsAt)
            yield return aSecond;

        if (state.IsActive)
            RequestEventEnd();
        else
            RequestEventStart();
    }

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (model.State is not { } state || message.Resource.DefinitionId != ResourceIds.Trophies || message.ChangeAmount <= 0)
            return;

        if (state.IsActive)
        {
            state.LastProgress = state.CurrentProgress;
            state.CurrentProgress += message.ChangeAmount;
            messageHub.Publish(new TrophyEventMessages.TrophyEventUpdated());
        }
        else if (IsUnlocked && state.EndsAt <= Time.UtcNow)
        {
            RequestEventStart();
        }
    }
}
