using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.ItemAnimation;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Rewards;

/// <summary>Presents the rewards of a claimed ladder step, depending on their type, and publishes <see cref="RewardMessages.RewardsCollectionCompleted"/> at the end.</summary>
public sealed class GainedRewardsPresentation(
    IMessageHubService messageHub, IUiService ui, IUiRegistry openViews, IFlyingResourceDataProvider flyingResources, ICoroutineService routines,
    IResourcesDataProvider resources)
{
    /// <param name="parentReward">The step's first reward, which represented it on the screen.</param>
    /// <param name="isOnMap">There, new units get only their reveal animation, without a card, and nothing covers the gold that flies to the top bar.</param>
    /// <returns>False if there is nothing to show and nothing to wait for.</returns>
    public bool ShowGainedRewards(IReward? parentReward, IReadOnlyList<IReward> gainedRewards, bool isOnMap = false)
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
        Action show = isOnMap && RewardHelpers.IsNewUnit(resources, parentReward, out var unit)
            ? () => ui.Open(new UnitRevealUiData(unit!, Complete))
            : () => ui.Open(new UnlockCollectablePopupUiData(parentReward));
        if (isOnMap)
            routines.StartCoroutine(WaitForFlyingResources(show));
        else
            show();
        return true;
    }

    /// <summary>Continues even if the player leaves the screen.</summary>
    /// <param name="show">Opens a view afterwards. During a battle, it waits for the menu with its top bar, as the view would cover the board.</param>
    IEnumerator WaitForFlyingResources(Action? show = null)
    {
        while (flyingResources.HasActiveFlyingResources() || (show is not null && !openViews.IsAnyUiOpenOnLayer(UiLayers.TopPanels)))
            yield return null;
        (show ?? Complete)();
    }

    void Complete() => messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
}
