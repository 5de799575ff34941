using System.Numerics;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Ladders;
using Quorvel.Quests;
using Quorvel.Rewards;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Tests.Quests;

public sealed class CareerTests : MainScene
{
    /// <summary>More units than most players place in a battle. One of rank 6 requires 32.</summary>
    const int UnitsOfADuel = 40;

    static QuestlineVO Current => Resolve<IQuestDataProvider>().GetCurrent()!;
    static IMessageHubService Hub => Resolve<IMessageHubService>();

    /// <summary>Completes all tasks within the limits of the game: levels and ladders end where they do for real players.</summary>
    [Fact]
    public void The_career_can_be_completed()
    {
        List<string> stages = [];
        while (Current.State != QuestlineState.Completed)
        {
            stages.Add(Current.DefinitionId);
            foreach (var definition in Current.Definition.Tasks)
            {
                var entry = Current.Progression[definition.Task.Id];
                if (entry.State == TaskState.Active)
                    Fulfil(definition.Task, entry);
                Assert.True(entry.State == TaskState.Collectable, $"{definition.Task.Id} is at {entry.Progress} of {definition.Task.Amount}.");
                Resolve<IQuestService>().CollectTask(definition, Vector3.Zero);
            }

            Assert.Equal(QuestlineState.Completable, Current.State);
            Game.Do(() => Resolve<IQuestService>().CollectQuestline(Current.Definition, Vector3.Zero));
        }

        Assert.Equal(Enumerable.Range(1, 6).Select(stage => $"career_quest_stage_{stage}"), stages);
        Assert.Silent(Game.Errors);
    }

    static void Fulfil(Task task, TaskProgressionEntry entry)
    {
        switch (task)
        {
            case HaveResourceTask { ResourceDefinition.DefinitionId: "trophies" }:
                Climb("trophies", task.Amount, Resolve<IArenaLadderDataProvider>());
                break;
            case HaveResourceTask { ResourceDefinition.DefinitionId: "pve_tokens" }:
                Climb("pve_tokens", task.Amount, Resolve<IPveLadderDataProvider>());
                break;
            case UpgradeUnitsToLevelTask or ReachCriticalDamageTask:
                while (entry.State == TaskState.Active && UpgradeSomebody())
                {
                }

                break;
            case CraftSpellsTask:
                var spell = Resolve<IGameDefinitionDataProvider>().GetAll<SpellDefinition>().First();
                Hub.Publish(new CraftingMessages.CraftingResultCollectedMessage(spell, task.Amount, OptionalFeedbackSource: null));
                break;
            case OpenChestsTask:
                for (var i = 0; i < task.Amount; i++)
                    Hub.Publish(new RewardMessages.ShowLootBoxOpening(new LootContainerReward([], default), [], ""));
                break;
            default:
                for (var i = 0; i < task.Amount && entry.State == TaskState.Active; i++)
                    Fight(task);
                break;
        }
    }

    static void Climb(string resource, long amount, ILadderDataProvider ladder)
    {
        Assert.InRange(amount, 1, ladder.GetLadderSteps()[^1].RequiredResourceAmount);
        Resolve<IResourceService>().ModifyResource(resource, amount - Resolve<IResourcesDataProvider>().GetResourceAmount(resource));
    }

    /// <summary>Upgrades any unit below its maximum level; false if there is none.</summary>
    static bool UpgradeSomebody()
    {
        var units = Resolve<IUnitsDataProvider>();
        foreach (var definition in units.GetUnlockedUnits().Where(definition => !units.HasUnit(definition)))
            Resolve<IResourceService>().ModifyResource(definition.UpgradeResource!, 1);

        if (units.GetUnitsInInventory().Find(unit => unit.Level < unit.Definition.GetMaximumCardLevel()) is not { } unit)
            return false;
        Resolve<IResourceService>().ModifyResource("gold", units.GetRequiredGoldAmountForNextLevel(unit.Definition.Rarity, unit.Level));
        Resolve<IResourceService>().ModifyResource(
            unit.Definition.UpgradeResource!, units.GetRequiredCardsAmountForNextLevel(unit.Definition.Rarity, unit.Level));
        Resolve<IUnitsService>().UpgradeUnit(unit.Definition);
        return true;
    }

    /// <summary>Ends a battle that advances the task by one, within the rules of the game.</summary>
    static void Fight(Task task)
    {
        var stats = Battles.NewStats();
        switch (task)
        {
            case KillMonstersTask kill:
                stats.AddMonsterKill(Resolve<IGameDefinitionDataProvider>().GetAll<MonsterDefinition>()
                    .First(monster => kill.MonsterCategory == MonsterCategory.Invalid || monster.Category == kill.MonsterCategory).DefinitionId);
                break;
            case MergeUnitsTask:
                stats.AddUnitMerge("unit_archer", "unit_archer");
                break;
            case WinFrenzyModeTask:
                stats.AddFrenzyModeWin();
                break;
            case PlayUnitsWithMergeRankTask rank:
                Assert.InRange(rank.MergeRank, 2, UnitDefinition.MaxMergeRank);
                Assert.InRange(rank.UnitAmount << (rank.MergeRank - 1), 1, UnitsOfADuel);
                stats.UpdateMaxConcurrentUnitMergeRank(rank.MergeRank, [.. Enumerable.Repeat(Battles.UnitOfRank(rank.MergeRank), (int)rank.UnitAmount)]);
                break;
            case ReachManaPowerUpLevelTask level:
                Assert.InRange(level.UnitAmount, 1, 5);
                for (var i = 0; i < level.UnitAmount; i++)
                    stats.SetManaPowerUpLevel($"unit {i}", UnitDefinition.MaxManaPowerUpLevel);
                break;
        }

        Battles.End(stats, hasWon: true, "powerUp_curse");
    }

    [Fact]
    public void A_completed_task_activates_the_next_one_which_does_not_count_the_same_battle()
    {
        var tasks = Current.Definition.Tasks;
        TaskProgressionEntry first = Current.Progression[tasks[0].Task.Id], second = Current.Progression[tasks[1].Task.Id];
        Fight(tasks[0].Task);
        Assert.Equal((1, TaskState.Active, TaskState.Locked), (first.Progress, first.State, second.State));

        var stats = Battles.NewStats();
        stats.AddUnitMerge("unit_archer", "unit_archer");
        Battles.End(stats);

        Assert.Equal((TaskState.Collectable, TaskState.Active, 0), (first.State, second.State, second.Progress));
        Assert.Equal([(tasks[0].Task, 1L)], Resolve<IQuestService>().GetNewQuestProgress().Select(progress => (progress.Task, progress.OldValue)));
    }

    [Fact]
    public void Resources_owned_when_a_task_is_activated_count_but_not_as_a_gain()
    {
        Resolve<IResourceService>().ModifyResource("trophies", 25);
        Resolve<IQuestService>().ConsumeNewQuestProgress();
        int trophies = Current.Definition.Tasks.FindIndex(task => task.Task is HaveResourceTask);
        Resolve<IQuestService>().UnlockNextTasks(new Dictionary<QuestlineVO, int> { [Current] = trophies - 1 });

        var news = Assert.Single(Resolve<IQuestService>().GetNewQuestProgress());
        Assert.Equal((25, 25), (news.Progression.Progress, news.OldValue));
    }

    [Fact]
    public void A_task_pays_once_and_its_reward_flies_from_the_given_position()
    {
        var definition = Current.Definition.Tasks[0];
        var service = Resolve<IQuestService>();
        List<ResourceMessages.ResourceUpdatedMessage> gains = [];
        Hub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(gains.Add, this);

        service.CollectTask(definition, Vector3.One);
        Assert.Empty(gains);
        Current.Progression[definition.Task.Id].State = TaskState.Collectable;
        service.CollectTask(definition, Vector3.One);
        service.CollectTask(definition, Vector3.One);

        var gain = Assert.Single(gains);
        Assert.Equal(("gold", 100, Vector3.One), (gain.Resource.DefinitionId, gain.ChangeAmount, gain.Origin!.Value.Position));
    }
}
