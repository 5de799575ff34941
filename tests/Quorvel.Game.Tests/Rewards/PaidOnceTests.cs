using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Garrison;
using Quorvel.Ladders;
using Quorvel.Quests;
using Quorvel.TrophyEvents;

namespace Quorvel.Tests.Rewards;

public sealed class PaidOnceTests : MainScene
{
    /// <summary>Collects again while the rewards of the first attempt are still being granted.</summary>
    [Theory]
    [InlineData("battle")]
    [InlineData("race")]
    [InlineData("garrison")]
    [InlineData("task")]
    public void Rewards_are_paid_once_even_if_collected_again_while_being_granted(string what)
    {
        var collect = Prepare(what);
        var payments = 0;
        Resolve<IMessageHubService>().Subscribe<ResourceMessages.ResourceUpdatedMessage>(
            message =>
            {
                if (message.Resource.DefinitionId == "gold" && ++payments < 3)
                    collect();
            },
            this);
        collect();
        Assert.Equal(1, payments);
    }

    static Action Prepare(string what)
    {
        var definitions = Resolve<IGameDefinitionDataProvider>();
        var purse = Resolve<IResourceService>();
        switch (what)
        {
            case "battle":
                purse.ModifyResource("pve_tokens", 10);
                return () => Resolve<IPveLadderService>().ClaimReward(Vector3.Zero);
            case "race":
                purse.ModifyResource("trophies", 350);
                purse.ModifyResource("trophies", 60);
                Resolve<ITrophyEventService>().RequestEventEnd();
                var tier = definitions.Get<TrophyEventDefinition>("trophy_event").GetRewardTier(60);
                return () => Resolve<ITrophyEventService>().ClaimReward(tier, Vector3.Zero);
            case "garrison":
                var time = Resolve<IDateTimeProvider>();
                time.SetCurrentServerTime(time.UtcNow.AddHours(8));
                return () => Resolve<IGarrisonService>().CollectProduction(null);
            default:
                var task = definitions.Get<TaskPoolEntryDefinition>("dq_kill");
                Resolve<ITaskPoolService>().InitState([new PoolTaskVO(task) { Progress = { ["dq_kill"] = new(100, TaskState.Collectable) } }]);
                return () => Resolve<ITaskPoolService>().CollectTask(task, Vector3.Zero);
        }
    }
}
