using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.SeasonPass;

namespace Quorvel.Tests.SeasonPass;

public sealed class SeasonPassTests : MainScene
{
    static readonly string[] bothLadders = [LadderIds.SeasonPassFree, LadderIds.SeasonPassPremium];

    static ISeasonPassLadderDataProvider Pass => Resolve<ISeasonPassLadderDataProvider>();
    static IResourcesDataProvider Resources => Resolve<IResourcesDataProvider>();

    static void Add(string resource, long amount) => Resolve<IResourceService>().ModifyResource(resource, amount);

    static void Claim(params string[] ladders)
    {
        foreach (string ladder in ladders)
            Resolve<IMessageHubService>().Publish(new LadderMessages.RequestLadderStepClaimMessage(ladder, Vector3.Zero));
    }

    static (long Tokens, long Maximum, string Free, string Premium) Progress => (
        Pass.GetFreeLadderProgress().CurrentProgress,
        Pass.GetPremiumLadderProgress().MaxProgress,
        Pass.GetFreeLadderProgress().LastClaimedStep!.Id["season_pass_ladder_".Length..],
        Pass.GetPremiumLadderProgress().LastClaimedStep!.Id["season_pass_ladder_".Length..]);

    [Fact]
    public void A_new_season_resets_both_ladders_and_grants_unclaimed_rewards()
    {
        Add("season_pass_tokens", 50);
        Claim(LadderIds.SeasonPassFree, LadderIds.SeasonPassFree);
        var (gold, gems) = (Resources.GetResourceAmount("gold"), Resources.GetResourceAmount("premium"));

        Resolve<ISeasonPassService>().RequestSeasonPass(null);

        // Two unclaimed steps of the premium ladder: gems and unit cards.
        Assert.Equal(20, Resources.GetResourceAmount("premium") - gems);
        Assert.Equal(2, Resolve<ISeasonPassService>().TakeLeftOver().Rewards.Count);
        Assert.Empty(Resolve<ISeasonPassService>().TakeLeftOver().Rewards);
        Assert.Equal((0, 0, "free_step_-1", "premium_step_-1"), Progress);
        Assert.Equal((2, gold), (Pass.GetSeasonIteration(), Resources.GetResourceAmount("gold")));
        Assert.False(Pass.HasUnclaimedRewards());

        Add("season_pass_tokens", 20);
        Assert.True(Pass.HasUnclaimedRewards());
        Claim(bothLadders);
        Assert.Equal((20, 20, "free_step_0", "premium_step_0"), Progress);
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Buying_a_level_advances_both_ladders()
    {
        var service = Resolve<ISeasonPassPremiumLadderService>();
        Add("premium", 5000);
        Add("season_pass_tokens", 25);
        long gems = Resources.GetResourceAmount("premium");

        service.BuySeasonPassLevel();
        Assert.Equal((55, gems - 80), (Resources.GetResourceAmount("season_pass_tokens"), Resources.GetResourceAmount("premium")));
        Assert.Equal(3, Pass.GetCurrentLevelIndex());

        // Each purchase adds ten levels, up to the end of the ladder.
        for (int i = 0; i < 4; i++)
            service.BuySeasonPassWithLevels();
        Assert.Equal(Pass.GetFreeLadderSteps()[^1].RequiredResourceAmount + 5, Resources.GetResourceAmount("season_pass_tokens"));
    }

    [Fact]
    public void A_season_lasts_two_weeks_and_ends_at_midnight()
    {
        Assert.Equal(Time.UtcNow.Date.AddDays(14), Pass.GetEndTime());
        Assert.False(Pass.IsSeasonExpired());
        Assert.False(Pass.HasSeasonPassUnlocked());
        Add("trophies", 150);
        Add("trophies", -20);
        Assert.True(Pass.HasSeasonPassUnlocked());

        Resolve<ISeasonPassService>().SetSeason("japan", 7, Time.UtcNow.AddSeconds(-1));
        Assert.Equal((true, TimeSpan.Zero), (Pass.IsSeasonExpired(), Pass.GetRemainingTime()));
        Assert.Equal(("illu_battle_pass_top_japan", "illu_battle_pass_japan"), Pass.GetSeasonSpriteKeys());

        // A save from another version may contain a season without pictures.
        Resolve<ISeasonPassService>().SetSeason("atlantis", 8, Time.UtcNow.AddDays(1));
        Assert.NotEqual("atlantis", Pass.GetSeasonName());
    }
}
