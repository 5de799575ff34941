using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Rewards;

namespace Quorvel.Quests;

static class LootBoxRewards
{
    /// <summary>null for a chest, whose contents must not fly before it is opened.</summary>
    public static FlyingResourceOrigin? GetOrigin(List<IReward> rewards, Vector3 source) =>
        rewards is [LootContainerReward, ..] ? null : new FlyingResourceOrigin(source);

    /// <summary>Shows the opening of a chest, whose contents the player already owns. For other rewards, only reveals new heroes.</summary>
    public static void ShowLootBox(this IMessageHubService messageHub, List<IReward> rewards, List<IReward> gained)
    {
        if (rewards is [LootContainerReward box, ..])
            messageHub.Publish(new RewardMessages.ShowLootBoxOpening(box, gained, box.GetAssetName()));
        else
            messageHub.Publish(new RewardMessages.ShowNewUnits(gained));
    }
}
