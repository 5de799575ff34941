using System.Reflection;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Quests;
using Quorvel.Simulation;

namespace Quorvel.Tests.Quests;

/// <summary>Publishes results of battles that were never fought, because quests only see the statistics.</summary>
static class Battles
{
    public static BattlePlayerStats NewStats()
    {
        var balancing = new BalancingDataProvider();
        balancing.Init(MainScene.Resolve<IGameDefinitionDataProvider>(), null!);
        return new BattlePlayerStats(balancing, []);
    }

    public static void End(BattlePlayerStats stats, bool hasWon = true, params string[] powerUps) =>
        MainScene.Resolve<IMessageHubService>().Publish(new QuestMessages.UpdateBattleQuestsTasksMessage(new(stats, hasWon, powerUps)));

    public static IReadOnlyUnitEntity UnitOfRank(int rank)
    {
        var unit = DispatchProxy.Create<IReadOnlyUnitEntity, Ranked>();
        ((Ranked)unit).Rank = rank;
        return unit;
    }

    /// <summary>A unit that only has a merge rank.</summary>
    public class Ranked : DispatchProxy
    {
        public int Rank { get; set; }
        protected override object? Invoke(MethodInfo? method, object?[]? arguments) => Rank;
    }
}
