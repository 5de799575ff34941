using System.Numerics;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Ladders;

public interface ILadderService
{
    void UpdateMaxProgress(long maxProgress);
    void UpdateCurrentClaimedStep(LadderStep lastClaimedStep);
    void UpdateCurrentLadderProgress();

    /// <summary>Sets the progress from a server record.</summary>
    void UpdateProgress(long maxProgress, LadderStep claimedStep);

    void ClaimReward(Vector3 originPosition);

    /// <summary>Claims all reached steps on the player's behalf, before the ladder is reset.</summary>
    /// <returns>The rewards that the player received.</returns>
    List<IReward> ClaimAllReached();

    string GetLadderId();
}

public enum LadderLoggerEnum
{
    LadderService = 0,
}

/// <summary>Tracks the player's progress on a ladder, and pays out the steps they claim.</summary>
public abstract class LadderService(
    LadderModel model, IMessageHubService messageHub, IRewardService rewardService, IResourcesDataProvider resources)
    : ILadderService, IInitializable, IDisposable
{
    protected LadderModel Model { get; } = model;
    protected IMessageHubService MessageHub { get; } = messageHub;

    public void Initialize() => MessageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);

    public void Dispose() => MessageHub.UnsubscribeAll(this);

    public string GetLadderId() => Model.LadderDefinition.DefinitionId;

    public virtual void UpdateMaxProgress(long maxProgress)
    {
        var old = Model.LadderProgress.MaxProgress;
        Model.LadderProgress.MaxProgress = maxProgress;
        MessageHub.Publish(new LadderMessages.MaxProgressChangedMessage(Model.LadderDefinition, old, maxProgress));
    }

    public void UpdateCurrentClaimedStep(LadderStep lastClaimedStep) => Model.LadderProgress.LastClaimedStep = lastClaimedStep;

    public void UpdateCurrentLadderProgress() =>
        Model.LadderProgress.CurrentProgress = resources.GetResourceAmount(Model.LadderDefinition.RequiredResource!.DefinitionId);

    public virtual void UpdateProgress(long maxProgress, LadderStep claimedStep)
    {
        UpdateMaxProgress(maxProgress);
        UpdateCurrentClaimedStep(claimedStep);
    }

    public void ClaimReward(Vector3 originPosition)
    {
        if (Model.LadderProgress.NextClaimableStep is not { } step)
        {
            CoreLogger.Warning(LadderLoggerEnum.LadderService, $"{GetLadderId()} has no step left to claim.");
            return;
        }

        if (Model.LadderProgress.CurrentProgress < step.RequiredResourceAmount)
        {
            CoreLogger.Error(LadderLoggerEnum.LadderService, $"Not enough resources to claim next step with id: {step.Id}");
            return;
        }

        Claim(step, new FlyingResourceOrigin(originPosition));
    }

    public List<IReward> ClaimAllReached()
    {
        List<IReward> gained = [];
        while (Model.LadderProgress.NextClaimableStep is { } step && Model.LadderProgress.CanBeClaimed(step))
            gained.AddRange(Claim(step, origin: null));
        return gained;
    }

    List<IReward> Claim(LadderStep step, FlyingResourceOrigin? origin)
    {
        // Mark the step as claimed before granting its rewards: if one throws, the step must not pay twice.
        UpdateCurrentClaimedStep(step);

        // Only currencies fly to their counter; cards and chests have their own presentation. A chest also presents the rewards that come with it.
        if (step.Rewards is [LootContainerReward, ..])
            origin = null;
        List<IReward> gained =
        [
            .. step.Rewards.SelectMany(reward => rewardService.GainReward(reward, step, ResourceUpdateSource.Undefined,
                RewardHelpers.IsCurrencyReward(reward) ? origin : null)),
        ];
        MessageHub.Publish(new LadderMessages.LadderStepClaimedMessage(Model.LadderDefinition, gained));
        return gained;
    }

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (message.Resource.DefinitionId == Model.LadderDefinition.RequiredResource?.DefinitionId
            && message.Resource.Amount > Model.LadderProgress.MaxProgress)
            UpdateMaxProgress(message.Resource.Amount);
    }
}

/// <summary>Forwards messages to a ladder's service.</summary>
public abstract class LadderListener(IMessageHubService messageHub, ILadderService ladderService, ILadderDataProvider ladderDataProvider)
    : IInitializable, IDisposable
{
    public virtual void Initialize()
    {
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
        messageHub.Subscribe<StatupCompleteMessage>(_ => ladderService.UpdateCurrentLadderProgress(), this);
        messageHub.Subscribe<LadderMessages.RequestLadderStepClaimMessage>(OnRequestLadderStepClaim, this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (message.Resource.DefinitionId == ladderDataProvider.GetRequiredResource()?.DefinitionId)
            ladderService.UpdateCurrentLadderProgress();
    }

    void OnRequestLadderStepClaim(LadderMessages.RequestLadderStepClaimMessage message)
    {
        if (message.LadderId == ladderService.GetLadderId())
            ladderService.ClaimReward(message.OriginPosition);
    }
}
