using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Quests;
using Quorvel.Rewards;
using Quorvel.Rooms;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Tests.Quests;

/// <summary>What each task type counts. All cases share one game, and each brings its own task.</summary>
public sealed class TaskCountingTests(TaskCountingTests.World world) : IClassFixture<TaskCountingTests.World>
{
    const long Much = 1_000_000;

    /// <param name="Before">The task's progress before the event.</param>
    /// <param name="After">The task's progress after the event.</param>
    sealed record Case(Func<Task> Task, Action Event, long Before, long After);

    static readonly Dictionary<string, Case> Cases = new()
    {
        // Battles. Two regular monsters, a fast one and a boss were killed; 70 mana was gained, and the maximum at one time was 120.
        ["any damage"] = new(() => new DealDamageToMonsterTask(), () => Fight(), 0, 465),
        ["damage to a pest"] = new(() => new DealDamageToMonsterTask { MonsterDefinitionId = "monster_regular" }, () => Fight(), 0, 15),
        ["damage to a kind of pests, whoever else is named"] =
            new(() => new DealDamageToMonsterTask { MonsterDefinitionId = "monster_regular", MonsterCategory = MonsterCategory.Boss }, () => Fight(), 0, 400),
        ["any kill"] = new(() => new KillMonstersTask(), () => Fight(), 5, 9),
        ["kills of a pest"] = new(() => new KillMonstersTask { MonsterDefinitionId = "monster_regular" }, () => Fight(), 0, 2),
        ["kills of a kind of pests"] = new(() => new KillMonstersTask { MonsterCategory = MonsterCategory.Fast }, () => Fight(), 0, 1),
        ["a victory"] = new(() => new WinBattleWithUnitTask(), () => Fight(), 1, 2),
        ["a defeat is no victory"] = new(() => new WinBattleWithUnitTask(), () => Fight(hasWon: false), 1, 1),
        ["a victory with somebody who is there"] = new(() => new WinBattleWithUnitTask { UnitDefinition = Unit("archer") }, () => Fight(), 0, 1),
        ["a victory with somebody who stays at home"] = new(() => new WinBattleWithUnitTask { UnitDefinition = Unit("frost") }, () => Fight(), 0, 0),
        ["a battle, also a lost one"] = new(() => new PlayBattleWithUnitTask(), () => Fight(hasWon: false), 0, 1),
        ["a battle with somebody"] = new(() => new PlayBattleWithUnitTask { UnitDefinition = Unit("archer") }, () => Fight(hasWon: false), 0, 1),
        ["a battle without him"] = new(() => new PlayBattleWithUnitTask { UnitDefinition = Unit("frost") }, () => Fight(), 0, 0),
        ["so much mana at once"] = new(() => new HaveManaTask { TargetMana = 120 }, () => Fight(), 0, 1),
        ["not so much mana at once"] = new(() => new HaveManaTask { TargetMana = 121 }, () => Fight(), 0, 0),
        ["mana, also that of the start"] = new(() => new CollectManaTask(), () => Fight(), 0, 170),
        ["any spell"] = new(() => new UseSpellTask(), () => Fight(hasWon: false), 0, 3),
        ["one spell"] = new(() => new UseSpellTask { SpellDefinition = Find<SpellDefinition>("spell_petrify") }, () => Fight(), 0, 2),
        ["any merge"] = new(() => new MergeUnitsTask(), () => Fight(), 0, 3),
        ["merges of a hero with his like"] = new(() => new MergeUnitsTask { UnitDefinition = Unit("archer") }, () => Fight(), 0, 2),
        ["two of rank 3 at once"] = new(() => new PlayUnitsWithMergeRankTask { MergeRank = 3, UnitAmount = 2 }, () => Fight(), 0, 1),
        ["not three of them"] = new(() => new PlayUnitsWithMergeRankTask { MergeRank = 3, UnitAmount = 3 }, () => Fight(), 0, 0),
        ["a rank that nobody had"] = new(() => new PlayUnitsWithMergeRankTask { MergeRank = 6, UnitAmount = 0 }, () => Fight(), 0, 0),
        ["mana level 4"] = new(() => new ReachManaPowerUpLevelTask { TargetLevel = 4, UnitAmount = 2 }, () => Fight(), 0, 1),
        ["the top mana level"] = new(() => new ReachManaPowerUpLevelTask { UnitAmount = 1 }, () => Fight(), 0, 1),
        ["the top mana level, but not twice"] = new(() => new ReachManaPowerUpLevelTask { UnitAmount = 2 }, () => Fight(), 0, 0),
        ["frenzy"] = new(() => new WinFrenzyModeTask(), () => Fight(), 0, 1),
        ["any power-up"] = new(() => new UsePowerUpTask(), () => Fight(), 0, 3),
        ["one power-up, however often"] =
            new(() => new UsePowerUpTask { PowerUpDefinition = Find<PowerUpDefinition>("powerUp_curse") }, () => Fight(), 0, 1),

        // Events outside battles.
        ["gold collected"] = new(() => new CollectResourceTask { ResourceDefinition = Resource("gold") }, () => Gain("gold", 40), 10, 50),
        ["gold spent was collected all the same"] =
            new(() => new CollectResourceTask { ResourceDefinition = Resource("gold") }, () => Gain("gold", -5), 10, 10),
        ["gold that came back was not collected"] = new(
            () => new CollectResourceTask { ResourceDefinition = Resource("gold") }, () => Gain("gold", 40, ResourceUpdateSource.CancelledProduction), 10, 10),
        ["another resource"] = new(() => new CollectResourceTask { ResourceDefinition = Resource("gold") }, () => Gain("wood", 40), 10, 10),
        ["cards of whomever"] = new(() => new CollectResourceTask { ResourceType = "unit_card" }, () => Gain("unit_archer", 4), 0, 4),
        ["wood owned"] = new(() => new HaveResourceTask { ResourceDefinition = Resource("wood") }, () => Own("wood", 70), 10, 70),
        ["wood no longer owned"] = new(() => new HaveResourceTask { ResourceDefinition = Resource("wood") }, () => Own("wood", 3), 10, 3),
        ["wood given back is owned"] = new(
            () => new HaveResourceTask { ResourceDefinition = Resource("wood") },
            () => { Own("wood", 10); Gain("wood", 5, ResourceUpdateSource.CancelledProduction); }, 10, 15),
        ["of a type, the one that changed last"] = new(() => new HaveResourceTask { ResourceType = "unit_card" }, () => Own("unit_archer", 31), 50, 31),
        ["a room's level"] = new(
            () => new UpgradeRoomTask { RoomDefinition = Find<RoomDefinition>("room_trainingRoom"), TargetLevel = 3 }, () => Build("room_trainingRoom", 3), 1, 3),
        ["another room's level"] = new(
            () => new UpgradeRoomTask { RoomDefinition = Find<RoomDefinition>("room_trainingRoom"), TargetLevel = 3 }, () => Build("room_garrison", 3), 1, 1),
        ["a hero who reaches level 3"] = new(() => new UpgradeUnitsToLevelTask { CardLevel = 3 }, () => Level("archer", 3), 1, 2),
        ["a hero who is beyond it"] = new(() => new UpgradeUnitsToLevelTask { CardLevel = 3 }, () => Level("archer", 4), 1, 1),
        ["somebody else reaches it"] =
            new(() => new UpgradeUnitsToLevelTask { CardLevel = 3, UnitDefinition = Unit("frost") }, () => Level("archer", 3), 0, 0),
        ["a new hero has level 1"] = new(() => new UpgradeUnitsToLevelTask { CardLevel = 1 }, () => Publish(new UnitMessages.UnitUnlockedMessage(Unit("frost"))), 0, 1),
        ["a new hero has no level 2"] = new(() => new UpgradeUnitsToLevelTask { CardLevel = 2 }, () => Publish(new UnitMessages.UnitUnlockedMessage(Unit("frost"))), 0, 0),
        ["critical damage"] = new(() => new ReachCriticalDamageTask(), () => Level("archer", 2), 0, 150),
        ["a brew"] = new(() => new CraftSpellsTask(), () => Brew("spell_cloning", 2), 1, 3),
        ["the right brew"] = new(() => new CraftSpellsTask { SpellDefinition = Find<SpellDefinition>("spell_petrify") }, () => Brew("spell_petrify", 2), 0, 2),
        ["another brew"] = new(() => new CraftSpellsTask { SpellDefinition = Find<SpellDefinition>("spell_petrify") }, () => Brew("spell_cloning", 2), 0, 0),
        ["a basket"] = new(() => new OpenChestsTask(), () => Open(new LootContainerReward([], default)), 2, 3),
        ["something that is no basket"] = new(() => new OpenChestsTask(), () => Open(new ResourceReward(Resource("gold"), 1, default)), 2, 2),
        ["a quest of the career"] = new(() => new SolveQuestsTask(), () => Publish(new QuestMessages.QuestTaskCollected()), 0, 1),
        ["a quest of the day"] = new(() => new SolveQuestsTask(), () => Publish(new TaskPoolMessages.PoolTaskCollected("dq_win")), 0, 1),
        ["a tutorial"] = new(
            () => new FinishTutorialTask { TutorialKey = "RestoreCastleTutorial" },
            () => Publish(new TutorialMessages.TutorialFinished(TutorialKeys.RestoreCastleTutorial)), 0, 1),
        ["another tutorial"] = new(
            () => new FinishTutorialTask { TutorialKey = "RestoreCastleTutorial" },
            () => Publish(new TutorialMessages.TutorialFinished(TutorialKeys.FirstBattle)), 0, 0),
    };

    public static TheoryData<string> Names => [.. Cases.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_task_counts_what_its_text_says(string name)
    {
        var (makeTask, happen, before, after) = Cases[name];
        var task = makeTask();
        (task.Id, task.Amount) = ("counted", Much);

        var entry = new TaskProgressionEntry(before, TaskState.Active);
        world.Give(task, entry);
        happen();

        Assert.Equal(after, entry.Progress);
        Assert.Silent(world.Game.Errors);
    }

    [Fact]
    public void Every_task_type_has_a_test_case()
    {
        var kinds = typeof(Task).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Task)) && !type.IsAbstract && type != typeof(PoolTask));
        Assert.Silent(kinds.Except(Cases.Values.Select(one => one.Task().GetType())).Select(type => type.Name));
    }

    public sealed class World : MainScene
    {
        public new HeadlessHost Game => base.Game;

        public void Give(Task task, TaskProgressionEntry entry)
        {
            var definition = new TaskPoolEntryDefinition("entry");
            definition.Update("questPoolDaily", 0, 0, task, []);
            Resolve<ITaskPoolService>().AddOrUpdateTask(new PoolTaskVO(definition) { Progress = { [task.Id] = entry } });
        }
    }

    static T Find<T>(string id) where T : GameDesignDefinition => MainScene.Resolve<IGameDefinitionDataProvider>().Get<T>(id);
    static UnitDefinition Unit(string name) => Find<UnitDefinition>("unit_" + name);
    static ResourceDefinition Resource(string id) => Find<ResourceDefinition>(id);
    static void Publish<T>(T message) where T : class, IMessage => MainScene.Resolve<IMessageHubService>().Publish(message);

    static void Gain(string resource, long amount, ResourceUpdateSource source = ResourceUpdateSource.Undefined)
    {
        if (amount < 0)
            MainScene.Resolve<IResourceService>().ModifyResource(resource, -amount, publishResourceUpdatedMessage: false);
        MainScene.Resolve<IResourceService>().ModifyResource(resource, amount, source: source);
    }

    static void Own(string resource, long amount) =>
        Gain(resource, amount - MainScene.Resolve<IResourcesDataProvider>().GetResourceAmount(resource));

    static void Build(string room, int level)
    {
        MainScene.Resolve<IRoomsService>().AddOrUpdateRoom(Find<RoomDefinition>(room), 1);
        MainScene.Resolve<IRoomsService>().AddOrUpdateRoom(Find<RoomDefinition>(room), level);
    }

    static void Level(string unit, int level) => Publish(new UnitMessages.UnitLevelChangedMessage(Unit(unit), level));
    static void Brew(string spell, long amount) =>
        Publish(new CraftingMessages.CraftingResultCollectedMessage(Find<SpellDefinition>(spell), amount, OptionalFeedbackSource: null));

    static void Open(IReward reward) => Publish(new RewardMessages.ShowLootBoxOpening(reward, [], ""));

    static void Fight(bool hasWon = true)
    {
        MainScene.Resolve<IDeckService>().UpdateCompleteDeck(new DeckVO([Unit("archer"), Unit("sentry")]));
        var stats = Battles.NewStats();
        stats.AddDamage("unit_archer", "monster_regular", 15);
        stats.AddDamage("unit_sentry", "monster_fast", 50);
        stats.AddDamage("unit_sentry", "monster_bossTamer", 400);
        stats.AddMonsterKill("monster_regular");
        stats.AddMonsterKill("monster_regular");
        stats.AddMonsterKill("monster_fast");
        stats.AddMonsterKill("monster_bossTamer");
        stats.ResetTrackedMana(100);
        stats.AddMana(20);
        stats.AddMana(-90);
        stats.AddMana(50);
        stats.AddSpellUsage("spell_petrify");
        stats.AddSpellUsage("spell_cloning");
        stats.AddSpellUsage("spell_petrify");
        stats.AddUnitMerge("unit_archer", "unit_archer");
        stats.AddUnitMerge("unit_archer", "unit_sentry");
        stats.AddUnitMerge("unit_archer", "unit_archer");
        stats.UpdateMaxConcurrentUnitMergeRank(3, [Battles.UnitOfRank(3), Battles.UnitOfRank(4), Battles.UnitOfRank(2)]);
        stats.SetManaPowerUpLevel("unit_archer", 5);
        stats.SetManaPowerUpLevel("unit_sentry", 4);
        stats.AddFrenzyModeWin();

        Battles.End(stats, hasWon, "powerUp_curse", "powerUp_300", "powerUp_curse");
    }
}
