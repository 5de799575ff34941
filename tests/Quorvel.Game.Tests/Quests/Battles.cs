using System.Reflection;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Quests;
using Quorvel.Simulation;

namespace Quorvel.Tests.Quests;

/// <summary>Battles that are over before they began: quests only see what was counted.</summary>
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

    /// <summary>A unit of which only its rank is asked.</summary>
    public class Ranked : DispatchProxy
    {
        public int Rank { get; set; }
        protected override object? Invoke(MethodInfo? method, object?[]? arguments) => Rank;
    }
}
