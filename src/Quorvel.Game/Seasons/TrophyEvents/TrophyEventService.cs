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

    /// <param name="rewardTier">null if the player has not reached any tier.</param>
    /// <param name="source">The position from which the rewards fly.</param>
    void ClaimReward(RewardTier? rewardTier, Vector3 source);

    /// <summary>Starts an event if none is active and events are unlocked. Callers must check that the pause is over.</summary>
    void RequestEventStart();
    void RequestEventEnd();

    /// <summary>Returns, once, an uncollected prize that was granted automatically, and the units that it unlocked.</summary>
    (List<IReward> Rewards, List<UnitDefinition> NewUnits) TakeUnfetchedPrize();

    /// <summary>Limits the end to that of an event or pause starting now, in case it was set while the device's clock was wrong.</summary>
    DateTime Limit(DateTime endsAt, bool isActive);
}

public enum TrophyEventLoggerEnum
{
    TrophyEvent = 0,
}

/// <summary>Runs trophy events: starts them, counts the trophies won, and schedules the next one after a pause.</summary>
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
    readonly List<UnitDefinition> unfetchedUnits = [];
    Routine? waiting;

    TrophyEventDefinition Definition => definitions.Get<TrophyEventDefinition>(TrophyEventDefinition.Id);

    /// <summary>Includes the highest amount ever, so that lost battles don't lock events again.</summary>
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

        // Mark the reward as claimed before granting it: if that throws, it must not be paid twice.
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

        // Grant the uncollected prize of the last event. Again, mark it as claimed first.
        if (model.State is { LastRewardClaimed: false } last && Definition.GetRewardTier(last.LastProgress) is { } tier)
        {
            last.LastRewardClaimed = true;
            var gained = rewardService.GainRewards(tier.Rewards, tier, flyingResources: null);
            unfetched.AddRange(gained);
            unfetchedUnits.AddRange(RewardHelpers.GetNewUnits(resources, gained));
        }
        UpdateState(new(0, true, Time.UtcNow + Definition.Duration, false, 0));
    }

    public (List<IReward> Rewards, List<UnitDefinition> NewUnits) TakeUnfetchedPrize()
    {
        (List<IReward> Rewards, List<UnitDefinition> NewUnits) prize = ([.. unfetched], [.. unfetchedUnits]);
        unfetched.Clear();
        unfetchedUnits.Clear();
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
        // Based on the planned end, so that the pause isn't extended if the player returns late.
        state.EndsAt += Definition.WaitTime;
        // Include the last gain.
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

    /// <summary>Polls the clock, because a single long delay would not include the time that the device sleeps.</summary>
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
