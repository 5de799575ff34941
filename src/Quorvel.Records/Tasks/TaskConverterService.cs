using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Records;

/// <summary>Converts the tasks of questlines and pools. If an ID in a record is empty, the task counts everything of that kind.</summary>
public sealed class TaskConverterService(IGameDefinitionDataProvider definitions)
{
    /// <summary>Returns null if the record doesn't describe a task.</summary>
    public Task? Convert(PackedDto? packed) => packed is null ? null : Convert(DataMapper.Unpack(packed));

    Task? Convert(NakamaDto? record)
    {
        switch (record)
        {
            case null:
                return null;
            case CollectResourceTaskDto task:
                return new CollectResourceTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    ResourceDefinition = Find<ResourceDefinition>(task.ResourceDefinitionId),
                    ResourceType = task.ResourceType ?? "",
                };
            case HaveResourceTaskDto task:
                return new HaveResourceTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    ResourceDefinition = Find<ResourceDefinition>(task.ResourceDefinitionId),
                    ResourceType = task.ResourceType ?? "",
                };
            case UpgradeRoomTaskDto task when Find<RoomDefinition>(task.RoomDefinitionId) is { } room:
                return new UpgradeRoomTask { Id = task.Id!, Amount = task.Amount, RoomDefinition = room, TargetLevel = task.TargetLevel };
            case SolveQuestsTaskDto task:
                return new SolveQuestsTask { Id = task.Id!, Amount = task.Amount };
            case DealDamageToMonsterTaskDto task:
                return new DealDamageToMonsterTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    MonsterDefinitionId = task.Definition ?? "",
                    MonsterCategory = task.Category,
                };
            case KillMonstersTaskDto task:
                return new KillMonstersTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    MonsterDefinitionId = task.Definition ?? "",
                    MonsterCategory = task.Category,
                };
            case CraftSpellTaskDto task:
                return new CraftSpellsTask { Id = task.Id!, Amount = task.Amount, SpellDefinition = Find<SpellDefinition>(task.Definition) };
            case UseSpellTaskDto task:
                return new UseSpellTask { Id = task.Id!, Amount = task.Amount, SpellDefinition = Find<SpellDefinition>(task.Definition) };
            case ReachCriticalDamageTaskDto task:
                return new ReachCriticalDamageTask { Id = task.Id!, Amount = task.Amount };
            case UsePowerUpTaskDto task:
                return new UsePowerUpTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    PowerUpDefinition = Find<PowerUpDefinition>(task.Definition),
                };
            case UpgradeUnitsToLevelTaskDto task:
                return new UpgradeUnitsToLevelTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    CardLevel = task.CardLevel,
                    UnitDefinition = Find<UnitDefinition>(task.UnitDefinitionId),
                };
            case WinBattleWithUnitTaskDto task:
                return new WinBattleWithUnitTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    UnitDefinition = Find<UnitDefinition>(task.UnitDefinitionId),
                };
            case PlayBattleWithUnitTaskDto task:
                return new PlayBattleWithUnitTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    UnitDefinition = Find<UnitDefinition>(task.UnitDefinitionId),
                };
            case MergeUnitsTaskDto task:
                return new MergeUnitsTask { Id = task.Id!, Amount = task.Amount, UnitDefinition = Find<UnitDefinition>(task.Definition) };
            case HaveManaTaskDto task:
                return new HaveManaTask { Id = task.Id!, Amount = task.Amount, TargetMana = task.TargetMana };
            case CollectManaTaskDto task:
                return new CollectManaTask { Id = task.Id!, Amount = task.Amount };
            case PlayUnitsWithMergeRankTaskDto task:
                return new PlayUnitsWithMergeRankTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    MergeRank = task.MergeRank,
                    UnitAmount = task.UnitAmount,
                };
            case WinFrenzyModeTaskDto task:
                return new WinFrenzyModeTask { Id = task.Id!, Amount = task.Amount };
            case ReachManaPowerUpLevelTaskDto task:
                return new ReachManaPowerUpLevelTask
                {
                    Id = task.Id!,
                    Amount = task.Amount,
                    TargetLevel = task.ManaPowerUpLevel,
                    UnitAmount = task.UnitAmount,
                };
            case OpenChestsTaskDto task:
                return new OpenChestsTask { Id = task.Id!, Amount = task.Amount };
            case FinishTutorialTaskDto task:
                return new FinishTutorialTask { Id = task.Id!, TutorialKey = task.TutorialKey ?? "" };
            case PoolTaskDto:
                return new PoolTask();
            default:
                CoreLogger.Error(LoggerGame.Game_Definitions, $"{record.GetType().Name} is not a task of this game.");
                return null;
        }
    }

    T? Find<T>(string? id) where T : GameDesignDefinition => string.IsNullOrEmpty(id) ? null : definitions.GetOrCreate<T>(id);
}
