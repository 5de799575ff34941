using System.Globalization;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

sealed class QuestsFile
{
    public const string File = "quests.yaml";

    // Leaves enough to draw from: finished tasks stay in the pool until they are collected, and aren't drawn again meanwhile.
    const int EntriesPerDraw = 3;

    // These are either fulfilled or not: there is nothing to count.
    static readonly string[] YesOrNo = ["HaveMana", "PlayUnitsWithMergeRank", "ReachManaPowerUpLevel"];

    /// <summary>The kinds that have a target, and its limits.</summary>
    static readonly Dictionary<string, (int Min, int Max)> Targets = new()
    {
        ["UpgradeUnitsToLevel"] = (1, UnitsFile.MaxCardLevel),
        ["PlayUnitsWithMergeRank"] = (1, UnitDefinition.MaxMergeRank),
        ["ReachManaPowerUpLevel"] = (0, UnitDefinition.MaxManaPowerUpLevel),
        ["HaveMana"] = (1, int.MaxValue),
    };

    static readonly string[] CountsUnits = ["PlayUnitsWithMergeRank", "ReachManaPowerUpLevel"];

    /// <summary>These cannot be restricted to a unit, a monster or anything else.</summary>
    static readonly string[] Unrestricted =
        [.. CountsUnits, "HaveMana", "CollectMana", "WinFrenzyMode", "SolveQuests", "OpenChests", "ReachCriticalDamage"];

    /// <summary>These may be fulfilled already when a stage begins, but its first task must require an action.</summary>
    static readonly string[] States = ["HaveResource", "UpgradeUnitsToLevel", "ReachCriticalDamage"];

    public required Dictionary<string, Dictionary<string, Quest>> Pools { get; init; }
    public required List<CareerStage> Career { get; init; }

    public void Pack(ContentPack pack)
    {
        foreach (var (pool, quests) in Pools)
        {
            CheckPool(pack, pool, quests);
            foreach (var (id, quest) in quests)
            {
                pack.Add(new TaskPoolEntryDefinitionDto
                {
                    Id = id,
                    PoolId = pool,
                    TrophiesMin = quest.Trophies,
                    TrophiesMax = RewardReader.MaxAmount,
                    TaskDefinition = DataMapper.Pack(CreateTask(pack, id, quest)),
                    Rewards = pack.Rewards.Read(quest.Reward, id, pack.At(File, id)),
                });
            }
        }

        for (var i = 0; i < Career.Count; i++)
            pack.Add(Convert(pack, Career[i], i + 1));
    }

    static void CheckPool(ContentPack pack, string pool, Dictionary<string, Quest> quests)
    {
        var place = pack.At(File, pool);
        var isSeasonal = pool.Contains("Seasonal", StringComparison.Ordinal);
        var unlock = pack.Content.GetConstant("questTypeUnlocks", isSeasonal ? "seasonal" : "daily");
        var drawn = (int)(pack.Content.GetConstant(pool, "normal") + pack.Content.GetConstant(pool, "premium"));
        place.Expect(quests.Count >= drawn * EntriesPerDraw, $"draws {drawn} tasks and needs at least three times as many to choose from.");
        place.Expect(
            quests.Values.Count(quest => quest.Trophies <= unlock) >= drawn,
            $"needs at least {drawn} tasks that can be drawn at {unlock} trophies, when the pool unlocks.");
    }

    static QuestlineDefinitionDto Convert(ContentPack pack, CareerStage stage, int number)
    {
        var id = string.Create(CultureInfo.InvariantCulture, $"career_quest_stage_{number}");
        var place = pack.At(File, id);
        place.Expect(
            stage.Tasks is [{ Kind: var first }, ..] && !States.Contains(first) && !YesOrNo.Contains(first),
            "must begin with a task that is done in battle.");
        return new QuestlineDefinitionDto
        {
            Id = id,
            Order = number,
            Rewards = pack.Rewards.Read(stage.Reward, id, place),
            Tasks = [.. stage.Tasks.Select((task, index) =>
            {
                var taskId = string.Create(CultureInfo.InvariantCulture, $"career_{number}_{index + 1}");
                return new QuestTaskDefinitionDto
                {
                    Task = DataMapper.Pack(CreateTask(pack, taskId, task)),
                    Rewards = pack.Rewards.Read(task.Reward, taskId, pack.At(File, taskId)),
                };
            })],
        };
    }

    static NakamaDto CreateTask(ContentPack pack, string id, Quest quest)
    {
        var place = pack.At(File, id);
        place.Expect(quest.Amount is > 0 and <= RewardReader.MaxAmount, $"needs an amount from 1 to {RewardReader.MaxAmount}.");
        place.Expect(quest.Amount == 1 || !YesOrNo.Contains(quest.Kind), $"{quest.Kind} is either done or not, so its amount must be 1.");
        var (min, max) = Targets.GetValueOrDefault(quest.Kind);
        place.Expect(quest.Target >= min && quest.Target <= max, max == 0 ? $"{quest.Kind} has no target." : $"needs a target from {min} to {max}.");
        place.Expect(quest.Units > 0 == CountsUnits.Contains(quest.Kind), quest.Units > 0 ? $"{quest.Kind} has no units." : "needs a number of units.");
        place.Expect(quest.Of is null || !Unrestricted.Contains(quest.Kind), $"{quest.Kind} counts everything; remove 'of'.");
        var category = Enum.TryParse<MonsterCategory>(quest.Of, out var known) ? known : MonsterCategory.Invalid;
        var monster = category == MonsterCategory.Invalid ? quest.Of : null;
        switch (quest.Kind)
        {
            case "CollectResource" when quest.Of == ResourceDefinition.UnitCardType:
                return new CollectResourceTaskDto { Id = id, Amount = quest.Amount, ResourceType = quest.Of };
            case "CollectResource":
                return new CollectResourceTaskDto { Id = id, Amount = quest.Amount, ResourceDefinitionId = OfResource() };
            case "HaveResource":
                return new HaveResourceTaskDto { Id = id, Amount = quest.Amount, ResourceDefinitionId = OfResource() };
            case "KillMonsters":
                CheckMonster();
                return new KillMonstersTaskDto { Id = id, Amount = quest.Amount, Definition = monster, Category = category };
            case "DealDamageToMonster":
                CheckMonster();
                return new DealDamageToMonsterTaskDto { Id = id, Amount = quest.Amount, Definition = monster, Category = category };
            case "WinBattleWithUnit":
                return new WinBattleWithUnitTaskDto { Id = id, Amount = quest.Amount, UnitDefinitionId = Of(pack.Ids.Units) };
            case "PlayBattleWithUnit":
                return new PlayBattleWithUnitTaskDto { Id = id, Amount = quest.Amount, UnitDefinitionId = Of(pack.Ids.Units) };
            case "MergeUnits":
                return new MergeUnitsTaskDto { Id = id, Amount = quest.Amount, Definition = Of(pack.Ids.Units) };
            case "UpgradeUnitsToLevel":
                return new UpgradeUnitsToLevelTaskDto { Id = id, Amount = quest.Amount, CardLevel = quest.Target, UnitDefinitionId = Of(pack.Ids.Units) };
            case "PlayUnitsWithMergeRank":
                return new PlayUnitsWithMergeRankTaskDto { Id = id, Amount = quest.Amount, MergeRank = quest.Target, UnitAmount = quest.Units };
            case "ReachManaPowerUpLevel":
                return new ReachManaPowerUpLevelTaskDto { Id = id, Amount = quest.Amount, ManaPowerUpLevel = quest.Target, UnitAmount = quest.Units };
            case "HaveMana":
                return new HaveManaTaskDto { Id = id, Amount = quest.Amount, TargetMana = quest.Target };
            case "CollectMana":
                return new CollectManaTaskDto { Id = id, Amount = quest.Amount };
            case "UsePowerUp":
                return new UsePowerUpTaskDto { Id = id, Amount = quest.Amount, Definition = Of(pack.Ids.PowerUps) };
            case "UseSpell":
                return new UseSpellTaskDto { Id = id, Amount = quest.Amount, Definition = Of(pack.Ids.Spells) };
            case "CraftSpell":
                return new CraftSpellTaskDto { Id = id, Amount = quest.Amount, Definition = Of(pack.Ids.Spells) };
            case "WinFrenzyMode":
                return new WinFrenzyModeTaskDto { Id = id, Amount = quest.Amount };
            case "SolveQuests":
                return new SolveQuestsTaskDto { Id = id, Amount = quest.Amount };
            case "OpenChests":
                return new OpenChestsTaskDto { Id = id, Amount = quest.Amount };
            case "ReachCriticalDamage":
                return new ReachCriticalDamageTaskDto { Id = id, Amount = quest.Amount };
            default:
                place.Fault($"there is no task of the kind '{quest.Kind}'.");
                return new PoolTaskDto();
        }

        string? Of(List<string> ids)
        {
            place.Expect(quest.Of is null || ids.Contains(quest.Of), $"{quest.Kind} cannot count '{quest.Of}'.");
            return quest.Of;
        }

        string? OfResource()
        {
            place.Expect(quest.Of is not null, $"{quest.Kind} needs a resource to count; add 'of'.");
            return Of(pack.Ids.Resources);
        }

        void CheckMonster() =>
            place.Expect(monster is null || pack.Ids.Monsters.Contains(monster), $"there is no monster or category {monster}.");
    }
}

/// <summary>A task, as authored.</summary>
sealed class Quest
{
    public required string Kind { get; init; }

    /// <summary>Restricts what counts.</summary>
    public string? Of { get; init; }

    /// <summary>The rank, level or amount of mana to reach.</summary>
    public int Target { get; init; }

    public int Units { get; init; }
    public required long Amount { get; init; }
    public long Trophies { get; init; }
    public required string Reward { get; init; }
}

sealed class CareerStage
{
    public required string Name { get; init; }
    public required string Reward { get; init; }
    public required List<Quest> Tasks { get; init; }
}
