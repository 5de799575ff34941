using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Ladders;

namespace Quorvel.Tests.Ladders;

public sealed class ArenaTests : MainScene
{
    [Fact]
    public void Each_arena_unlocks_at_its_exact_trophy_amount_and_has_its_own_battle_rewards()
    {
        var ladder = Resolve<IArenaLadderDataProvider>();
        var prizes = new BattleRewardsDataProvider(Resolve<IGameDefinitionDataProvider>(), Resolve<IPlayersDataProvider>(), ladder);
        long trophies = 0;
        var before = ladder.GetMaxProgressArena();
        foreach (var step in ladder.GetLadderSteps().Where(ladder.IsArena).Skip(1))
        {
            var arena = ladder.GetDefinitionForArena(step.Rewards.OfType<UnlockMilestoneReward>().First().MilestoneId);
            Win(step.RequiredResourceAmount - 1);
            Assert.Equal(before, ladder.GetMaxProgressArena());
            Win(step.RequiredResourceAmount);
            Assert.Equal(arena, ladder.GetMaxProgressArena());
            Assert.Equal(arena.WinResources, prizes.GetResourceChangeByResult(win: true, isPve: false, isReplay: false).Changes);
            before = arena;
        }

        void Win(long total)
        {
            Resolve<IResourceService>().ModifyResource("trophies", total - trophies);
            trophies = total;
        }
    }
}
