using Quorvel.Core;

namespace Quorvel.Data.Tests;

public class RewardTests
{
    [Theory]
    [InlineData(new[] { 1, 1, 1 }, new[] { 33, 33, 33 })]
    [InlineData(new[] { 2, 1 }, new[] { 66, 33 })]
    public void Chances_are_shown_in_whole_percent(int[] weights, int[] chances)
    {
        List<IReward> rewards = [.. weights.Select(_ => new LootContainerReward([], default))];
        Assert.Equal(chances, new RandomReward([.. weights], rewards, default).GetRewardsWithChances().Select(entry => entry.Chance));
    }

    [Fact]
    public void A_reward_uses_its_own_asset_or_that_of_its_base()
    {
        using var log = new LogRecorder();
        Assert.Equal("own", new UnlockMilestoneReward("m", new RewardBaseData("id", "own", "base")).GetAssetName());
        Assert.Equal("base", new UnlockMilestoneReward("m", new RewardBaseData("id", "", "base")).GetAssetName());
        Assert.Silent(log.Lines);

        Assert.Equal("woodenChest", new LootContainerReward([], new RewardBaseData("id", null, null)).GetAssetName());
        Assert.Equal(["Warning Game_Asset: Reward id does not have asset id or base id defined."], log.Lines);
    }

    [Fact]
    public void A_copy_with_another_amount_draws_the_same_rewards()
    {
        var cards = new RandomCardReward(UnitRarity.Epic, 1, new RewardBaseData("cards", "asset", "base")).CopyWithAmount(5);
        Assert.Equal((UnitRarity.Epic, 5, new RewardBaseData("cards", "asset", "base")), (cards.Rarity, cards.Amount, cards.CopyBaseData()));
        Assert.Equal(PseudoRandom.GetSeedFromString("cards"), cards.GetRandomSeed());
    }
}
