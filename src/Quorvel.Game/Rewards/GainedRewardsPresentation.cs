using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.ItemAnimation;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Rewards;

/// <summary>Shows what a claimed step gave, each kind in its own way. When the player has seen it, the collection counts as completed.</summary>
public sealed class GainedRewardsPresentation(
    IMessageHubService messageHub, IUiService ui, IFlyingResourceDataProvider flyingResources, ICoroutineService routines, IResourcesDataProvider resources)
{
    /// <param name="parentReward">The step's first reward: the one that stood on the screen.</param>
    /// <param name="revealsUnitsAlone">New units need no card besides their entrance.</param>
    /// <returns>False if there is nothing to see, and nothing to wait for.</returns>
    public bool ShowGainedRewards(IReward? parentReward, IReadOnlyList<IReward> gainedRewards, bool revealsUnitsAlone = false)
    {
        switch (parentReward)
        {
            case { } when RewardHelpers.IsCurrencyReward(parentReward):
                if (!flyingResources.HasActiveFlyingResources())
                    return false;
                routines.StartCoroutine(WaitForFlyingResources());
                return true;
            case RandomReward or LootContainerReward:
                messageHub.Publish(new RewardMessages.ShowLootBoxOpening(parentReward, gainedRewards, parentReward.GetAssetName()));
                return gainedRewards.Count > 0;
            case RandomCardReward:
                parentReward = gainedRewards.FirstOrDefault();
                break;
        }

        if (parentReward is null)
            return false;
        ShowCollectableRewardPopup(parentReward, revealsUnitsAlone);
        return true;
    }

    void ShowCollectableRewardPopup(IReward reward, bool revealsUnitsAlone)
    {
        if (revealsUnitsAlone && RewardHelpers.IsNewUnit(resources, reward, out var unit))
            ui.Open(new UnitRevealUiData(unit!, Complete));
        else
            ui.Open(new UnlockCollectablePopupUiData(reward));
    }

    IEnumerator WaitForFlyingResources()
    {
        while (flyingResources.HasActiveFlyingResources())
            yield return null;
        Complete();
    }

    void Complete() => messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
}
