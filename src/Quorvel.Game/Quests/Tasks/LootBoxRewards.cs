using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Rewards;

namespace Quorvel.Quests;

static class LootBoxRewards
{
    /// <summary>What lies in a basket flies nowhere before it is open.</summary>
    public static FlyingResourceOrigin? GetOrigin(List<IReward> rewards, Vector3 source) =>
        rewards is [LootContainerReward, ..] ? null : new FlyingResourceOrigin(source);

    /// <summary>The player opens a basket himself, though what is in it is his already. Of anything else only a new hero is worth a halt.</summary>
    public static void ShowLootBox(this IMessageHubService messageHub, List<IReward> rewards, List<IReward> gained)
    {
        if (rewards is [LootContainerReward box, ..])
            messageHub.Publish(new RewardMessages.ShowLootBoxOpening(box, gained, box.GetAssetName()));
        else
            messageHub.Publish(new RewardMessages.ShowNewUnits(gained));
    }
}
