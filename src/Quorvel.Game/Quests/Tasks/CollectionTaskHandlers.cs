using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rooms;
using Quorvel.Simulation;
using Quorvel.Ui;
using QuestlinesPanel = Quorvel.Localization.LocaKeys.Base.QuestlinesPanel;

namespace Quorvel.Quests;

// Handlers for events outside battles, called by QuestlineTaskListener.

public abstract class ResourceTaskHandler<TTask>(IResourcesDataProvider resources) : BaseTaskHandler<TTask> where TTask : ResourceTask
{
    protected IResourcesDataProvider Resources { get; } = resources;

    protected bool Concerns(TTask task, ResourceDefinition resource)
    {
        if (Resources.ResolveDynamicResource(task.ResourceDefinition?.DefinitionId) is { } named)
            return named.DefinitionId == resource.DefinitionId;
        return task.ResourceType.Length == 0
            ? throw new InvalidOperationException($"Either resource or resourceType must be defined in {typeof(TTask).Name}")
            : task.ResourceType == resource.ResourceType;
    }

    protected TaskViewData GetViewData(string key, TTask task) =>
        Resources.ResolveDynamicResource(task.ResourceDefinition?.DefinitionId) is { } named
            ? View(key, [task.Amount, named.GetLocalizedName(task.Amount)], 0, TaskIcon.ResourceIcon(named.DefinitionId))
            : View(
                key, [task.Amount, Loca.GetResourceTypeName(task.ResourceType, (int)task.Amount)], 0,
                TaskIcon.ResourceTypeIcon(task.ResourceType));
}

public sealed class CollectResourceTaskHandler(IResourcesDataProvider resources) : ResourceTaskHandler<CollectResourceTask>(resources)
{
    public long GetUpdateValue(CollectResourceTask task, ResourceDefinition resource, long change) =>
        change > 0 && Concerns(task, resource) ? change : 0;

    protected override TaskViewData GetViewData(CollectResourceTask task) => GetViewData(QuestlinesPanel.CollectResource, task);
}

public sealed class HaveResourceTaskHandler(IResourcesDataProvider resources, IArenaLadderDataProvider arenaLadder)
    : ResourceTaskHandler<HaveResourceTask>(resources)
{
    /// <summary>For a resource type, only the resource that changed last counts.</summary>
    public long GetUpdateValue(HaveResourceTask task, ResourceVO resource, long progress) =>
        Concerns(task, resource.Definition) ? resource.Amount - progress : 0;

    protected override long GetInitialValue(HaveResourceTask task) => Resources.GetAllDefinitions()
        .Where(resource => Concerns(task, resource))
        .Sum(Resources.GetResourceAmount);

    protected override TaskViewData GetViewData(HaveResourceTask task)
    {
        if (task.ResourceDefinition?.DefinitionId != ResourceIds.Trophies)
            return GetViewData(QuestlinesPanel.HaveResource, task);
        return arenaLadder.DoTrophiesUnlockArena(task.Amount)
            ? View(
                QuestlinesPanel.ReachArenaTask, [arenaLadder.GetArenaByProgress(task.Amount).Level], 0, TaskIcon.ReachArenaIcon)
            : View(QuestlinesPanel.ReachTrophies, [task.Amount], 0, TaskIcon.ResourceIcon(ResourceIds.Trophies));
    }
}

public sealed class UpgradeRoomTaskHandler(IRoomsDataProvider rooms) : BaseTaskHandler<UpgradeRoomTask>
{
    public long GetUpdateValue(UpgradeRoomTask task, string roomDefinitionId, long progress) =>
        task.RoomDefinition.DefinitionId == roomDefinitionId ? GetInitialValue(task) - progress : 0;

    protected override long GetInitialValue(UpgradeRoomTask task) => rooms.GetRoom(task.RoomDefinition)?.Level ?? 0;

    protected override TaskViewData GetViewData(UpgradeRoomTask task) => View(
        QuestlinesPanel.UpgradeRoomTask, [task.RoomDefinition.GetLocalizedName(), task.TargetLevel], 0,
        TaskIcon.KitchenRoomIcon(task.RoomDefinition.DefinitionId));
}

public sealed class CraftSpellsTaskHandler : BaseTaskHandler<CraftSpellsTask>
{
    public static long GetUpdateValue(CraftSpellsTask task, SpellDefinition spell, long amount) =>
        task.SpellDefinition is null || task.SpellDefinition == spell ? amount : 0;

    protected override TaskViewData GetViewData(CraftSpellsTask task) => task.SpellDefinition is { } spell
        ? View(
            QuestlinesPanel.CraftSpellTask, [spell.GetLocalizedName(), task.Amount], task.Amount,
            TaskIcon.SpellIcon(spell.DefinitionId))
        : View(QuestlinesPanel.CraftAnySpellTask, [task.Amount], task.Amount, TaskIcon.CraftSpellIcon);
}

public sealed class ReachCriticalDamageTaskHandler(IUnitsDataProvider units) : BaseTaskHandler<ReachCriticalDamageTask>
{
    public long GetUpdateValue(long progress) => GetPercent() - progress;

    protected override long GetInitialValue(ReachCriticalDamageTask task) => GetPercent();

    /// <summary>Rounded, because the fixed-point value of a whole percentage may be slightly too low: a truncated 1.8 would stay at 179% for ever.</summary>
    long GetPercent() => (long)Fix64.Round(units.GetCriticalDamageAmount() * 100);

    protected override TaskViewData GetViewData(ReachCriticalDamageTask task) =>
        View(QuestlinesPanel.ReachCriticalDamageTask, [task.Amount], 0, TaskIcon.CriticalStrikeIcon);
}

public sealed class UpgradeUnitsToLevelTaskHandler(IUnitsDataProvider units) : BaseTaskHandler<UpgradeUnitsToLevelTask>
{
    /// <summary>Counts a unit once, when it reaches the level.</summary>
    public static long GetUpdateValue(UpgradeUnitsToLevelTask task, UnitDefinition unit, int newLevel) =>
        IsTargeted(task, unit) && newLevel == task.CardLevel ? 1 : 0;

    /// <summary>Counts a new unit that starts at the level or above, as rare ones may.</summary>
    public static long GetUpdateValue(UpgradeUnitsToLevelTask task, UnitDefinition unlockedUnit) =>
        IsTargeted(task, unlockedUnit) && unlockedUnit.GetMinimumCardLevel() >= task.CardLevel ? 1 : 0;

    protected override long GetInitialValue(UpgradeUnitsToLevelTask task) =>
        units.GetUnitsInInventory().Count(unit => IsTargeted(task, unit.Definition) && unit.Level >= task.CardLevel);

    protected override TaskViewData GetViewData(UpgradeUnitsToLevelTask task) => task.UnitDefinition is { } unit
        ? View(
            QuestlinesPanel.UpgradeSpecificUnitToLevel, [unit.GetLocalizedName(), task.CardLevel], 0,
            TaskIcon.UnitIcon(unit.DefinitionId), TaskIcon.UpgradeIcon)
        : View(
            QuestlinesPanel.UpgradeUnitsToLevel, [task.Amount, task.CardLevel], task.Amount,
            TaskIcon.AnyUnitIcon, TaskIcon.UpgradeIcon);

    static bool IsTargeted(UpgradeUnitsToLevelTask task, UnitDefinition unit) => task.UnitDefinition is null || task.UnitDefinition == unit;
}

public sealed class OpenChestsTaskHandler : BaseTaskHandler<OpenChestsTask>
{
    protected override TaskViewData GetViewData(OpenChestsTask task) =>
        View(QuestlinesPanel.OpenChests, [task.Amount], task.Amount, TaskIcon.ChestIcon);
}

public sealed class SolveQuestsTaskHandler : BaseTaskHandler<SolveQuestsTask>
{
    protected override TaskViewData GetViewData(SolveQuestsTask task) =>
        View(QuestlinesPanel.SolveQuestsTask, [task.Amount], task.Amount, TaskIcon.QuestIcon);
}

public sealed class FinishTutorialTaskHandler : BaseTaskHandler<FinishTutorialTask>
{
    public static long GetUpdateValue(FinishTutorialTask task, TutorialKeys finished) => task.TutorialKey == finished.ToString() ? 1 : 0;

    protected override TaskViewData GetViewData(FinishTutorialTask task) => new(
        Loca.GetText($"{LocaKeys.Features.Tutorial.FinishTutorialReward.FinishTutorialRewardKey}.{task.TutorialKey}"), TaskIcon.DefaultIcon);
}
