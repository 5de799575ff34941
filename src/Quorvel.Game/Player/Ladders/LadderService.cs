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

    /// <summary>Puts the ladder where a record says.</summary>
    void UpdateProgress(long maxProgress, LadderStep claimedStep);

    void ClaimReward(Vector3 originPosition);

    /// <summary>For a player who can no longer do it himself: the ladder is about to begin anew.</summary>
    /// <returns>What he received.</returns>
    List<IReward> ClaimAllReached();

    string GetLadderId();
}

public enum LadderLoggerEnum
{
    LadderService = 0,
}

/// <summary>Moves the player up a ladder as the resource comes in, and pays for the steps that he claims.</summary>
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
        // First the step, then the goods: rewards that fail half-way must not leave a step that pays twice.
        UpdateCurrentClaimedStep(step);

        // Only currencies are seen flying into the purse. Cards and chests make an entrance of their own.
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

/// <summary>Connects a ladder with what happens in the game.</summary>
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
