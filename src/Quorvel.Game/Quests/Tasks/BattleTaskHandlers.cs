using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Decks;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;
using QuestlinesPanel = Quorvel.Localization.LocaKeys.Base.QuestlinesPanel;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>The player's result and statistics of a battle.</summary>
public readonly record struct BattleOutcome(BattlePlayerStats Stats, bool HasWon, IReadOnlyList<string> SelectedPowerUps);

/// <summary>Updates the progress of a task type after a battle.</summary>
public interface IBattleTaskHandler
{
    void Update(ITaskUpdateService.IUpdateSession session, BattleOutcome battle);
}

public abstract class BattleTaskHandler<TTask> : BaseTaskHandler<TTask>, IBattleTaskHandler where TTask : Task
{
    public void Update(ITaskUpdateService.IUpdateSession session, BattleOutcome battle) =>
        session.UpdateProgress<TTask>((task, _) => GetUpdateValue(task, battle));

    protected abstract long GetUpdateValue(TTask task, BattleOutcome battle);

    /// <summary>For tasks that a battle either fulfils or doesn't.</summary>
    protected static long Once(bool isFulfilled) => isFulfilled ? 1 : 0;
}

public sealed class DealDamageToMonsterTaskHandler : BattleTaskHandler<DealDamageToMonsterTask>
{
    protected override long GetUpdateValue(DealDamageToMonsterTask task, BattleOutcome battle) => (long)(
        task.MonsterCategory != MonsterCategory.Invalid ? battle.Stats.GetDamageDealtToMonsterCategory(task.MonsterCategory)
        : task.MonsterDefinitionId.Length == 0 ? battle.Stats.GetTotalDamage()
        : battle.Stats.GetDamageDealtToMonster(task.MonsterDefinitionId));

    protected override TaskViewData GetViewData(DealDamageToMonsterTask task)
    {
        if (task.MonsterCategory != MonsterCategory.Invalid)
        {
            return View(
                QuestlinesPanel.DealDamageToMonsterCategory,
                [task.Amount, Loca.GetMonsterCategory(task.MonsterCategory, (int)task.Amount)], 0,
                TaskIcon.MonsterCategoryIcon(task.MonsterCategory), TaskIcon.DamageIcon);
        }

        var id = task.MonsterDefinitionId;
        return id.Length == 0
            ? View(QuestlinesPanel.DealDamageToAnyMonster, [task.Amount], 0, TaskIcon.AnyMonsterIcon, TaskIcon.DamageIcon)
            : View(
                QuestlinesPanel.DealDamageToMonster, [task.Amount, Loca.GetMonsterName(id)], 0,
                TaskIcon.MonsterIcon(id), TaskIcon.DamageIcon);
    }
}

public sealed class UsePowerUpTaskHandler : BattleTaskHandler<UsePowerUpTask>
{
    protected override long GetUpdateValue(UsePowerUpTask task, BattleOutcome battle) => task.PowerUpDefinition is { } powerUp
        ? Once(battle.SelectedPowerUps.Contains(powerUp.DefinitionId))
        : battle.SelectedPowerUps.Count;

    protected override TaskViewData GetViewData(UsePowerUpTask task) => task.PowerUpDefinition is { } powerUp
        ? View(
            QuestlinesPanel.UsePowerUp, [powerUp.GetLocalizedName(), task.Amount], task.Amount,
            TaskIcon.PowerUpIcon(powerUp.DefinitionId))
        : View(QuestlinesPanel.UseAnyPowerUp, [task.Amount], task.Amount, TaskIcon.AnyPowerUpIcon);
}

public sealed class KillMonstersTaskHandler : BattleTaskHandler<KillMonstersTask>
{
    protected override long GetUpdateValue(KillMonstersTask task, BattleOutcome battle) =>
        task.MonsterCategory != MonsterCategory.Invalid ? battle.Stats.GetKilledMonstersByCategory(task.MonsterCategory)
        : task.MonsterDefinitionId.Length == 0 ? battle.Stats.GetTotalKilledMonsters()
        : battle.Stats.GetKilledMonsterAmount(task.MonsterDefinitionId);

    protected override TaskViewData GetViewData(KillMonstersTask task)
    {
        if (task.MonsterCategory != MonsterCategory.Invalid)
        {
            return View(
                QuestlinesPanel.KillMonstersFromCategory,
                [task.Amount, Loca.GetMonsterCategory(task.MonsterCategory, (int)task.Amount)], 0,
                TaskIcon.MonsterCategoryIcon(task.MonsterCategory));
        }

        var id = task.MonsterDefinitionId;
        return id.Length == 0
            ? View(QuestlinesPanel.KillAnyMonsters, [task.Amount], task.Amount, TaskIcon.AnyMonsterIcon)
            : View(
                QuestlinesPanel.KillMonsters, [task.Amount, Loca.GetMonsterName(id, (int)task.Amount)], 0, TaskIcon.MonsterIcon(id));
    }
}

public sealed class WinBattleWithUnitTaskHandler(IDeckDataProvider decks) : BattleTaskHandler<WinBattleWithUnitTask>
{
    protected override long GetUpdateValue(WinBattleWithUnitTask task, BattleOutcome battle) => Once(battle.HasWon && decks.Has(task));

    protected override TaskViewData GetViewData(WinBattleWithUnitTask task) => task.UnitDefinition is { } unit
        ? View(
            QuestlinesPanel.WinBattleWithUnitTask, [task.Amount, unit.GetLocalizedName()], task.Amount,
            TaskIcon.UnitIcon(unit.DefinitionId), TaskIcon.WinRateIcon)
        : View(QuestlinesPanel.WinBattleTask, [task.Amount], task.Amount, TaskIcon.BattleVictoryIcon);
}

public sealed class HaveManaTaskHandler : BattleTaskHandler<HaveManaTask>
{
    protected override long GetUpdateValue(HaveManaTask task, BattleOutcome battle) => Once(battle.Stats.GetMaxManaReached() >= task.TargetMana);

    protected override TaskViewData GetViewData(HaveManaTask task) =>
        View(QuestlinesPanel.HaveManaTask, [task.TargetMana], 0, TaskIcon.ManaIcon);
}

public sealed class CollectManaTaskHandler : BattleTaskHandler<CollectManaTask>
{
    protected override long GetUpdateValue(CollectManaTask task, BattleOutcome battle) => battle.Stats.GetManaGained();

    protected override TaskViewData GetViewData(CollectManaTask task) =>
        View(QuestlinesPanel.CollectManaTask, [task.Amount], 0, TaskIcon.ManaIcon);
}

public sealed class UseSpellTaskHandler : BattleTaskHandler<UseSpellTask>
{
    protected override long GetUpdateValue(UseSpellTask task, BattleOutcome battle) => task.SpellDefinition is { } spell
        ? battle.Stats.GetUsedSpellAmount(spell.DefinitionId)
        : battle.Stats.GetTotalUsedSpells();

    protected override TaskViewData GetViewData(UseSpellTask task) => task.SpellDefinition is { } spell
        ? View(
            QuestlinesPanel.UseSpell, [spell.GetLocalizedName(), task.Amount], task.Amount, TaskIcon.SpellIcon(spell.DefinitionId))
        : View(QuestlinesPanel.UseSpells, [task.Amount], task.Amount, TaskIcon.AnySpellIcon);
}

public sealed class MergeUnitsTaskHandler : BattleTaskHandler<MergeUnitsTask>
{
    protected override long GetUpdateValue(MergeUnitsTask task, BattleOutcome battle) => task.UnitDefinition is { } unit
        ? battle.Stats.GetSameUnitMerges(unit.DefinitionId)
        : battle.Stats.GetTotalUnitMerges();

    protected override TaskViewData GetViewData(MergeUnitsTask task) => task.UnitDefinition is { } unit
        ? View(
            QuestlinesPanel.MergeSameUnits, [unit.GetLocalizedName(), task.Amount], task.Amount, TaskIcon.UnitMergeIcon)
        : View(QuestlinesPanel.MergeAnyUnits, [task.Amount], task.Amount, TaskIcon.UnitMergeIcon);
}

public sealed class PlayBattleWithUnitTaskHandler(IDeckDataProvider decks) : BattleTaskHandler<PlayBattleWithUnitTask>
{
    protected override long GetUpdateValue(PlayBattleWithUnitTask task, BattleOutcome battle) => Once(decks.Has(task));

    protected override TaskViewData GetViewData(PlayBattleWithUnitTask task) => task.UnitDefinition is { } unit
        ? View(
            QuestlinesPanel.PlayBattleWithUnitTask, [task.Amount, unit.GetLocalizedName()], task.Amount,
            TaskIcon.UnitIcon(unit.DefinitionId))
        : View(QuestlinesPanel.PlayBattleTask, [task.Amount], task.Amount, TaskIcon.BattleIcon);
}

public sealed class PlayUnitsWithMergeRankTaskHandler : BattleTaskHandler<PlayUnitsWithMergeRankTask>
{
    /// <summary>Ranks that no unit has reached have no entry.</summary>
    protected override long GetUpdateValue(PlayUnitsWithMergeRankTask task, BattleOutcome battle) =>
        Once(battle.Stats.GetMaxConcurrentUnitMergeRanks().TryGetValue(task.MergeRank, out var units) && units >= task.UnitAmount);

    protected override TaskViewData GetViewData(PlayUnitsWithMergeRankTask task) => View(
        QuestlinesPanel.PlayUnitsWithMergeRankTask, [task.UnitAmount, task.MergeRank], task.UnitAmount, TaskIcon.UnitMergeIcon);
}

public sealed class WinFrenzyModeTaskHandler : BattleTaskHandler<WinFrenzyModeTask>
{
    protected override long GetUpdateValue(WinFrenzyModeTask task, BattleOutcome battle) => battle.Stats.GetFrenzyModeWins();

    protected override TaskViewData GetViewData(WinFrenzyModeTask task) =>
        View(QuestlinesPanel.WinFrenzyMode, [task.Amount], task.Amount, TaskIcon.FrenzyModeIcon);
}

public sealed class ReachManaPowerUpLevelTaskHandler : BattleTaskHandler<ReachManaPowerUpLevelTask>
{
    protected override long GetUpdateValue(ReachManaPowerUpLevelTask task, BattleOutcome battle)
    {
        var target = task.TargetLevel == 0 ? UnitDefinition.MaxManaPowerUpLevel : task.TargetLevel;
        return Once(battle.Stats.GetManaPowerUpLevels().Values.Count(level => level >= target) >= task.UnitAmount);
    }

    protected override TaskViewData GetViewData(ReachManaPowerUpLevelTask task) => task.TargetLevel == 0
        ? View(QuestlinesPanel.ReachMaximumPowerUpLevelTask, [task.UnitAmount], task.UnitAmount, TaskIcon.UnitManaLevelIcon)
        : View(
            QuestlinesPanel.ReachManaPowerUpLevelTask, [task.TargetLevel, task.UnitAmount], task.UnitAmount, TaskIcon.UnitManaLevelIcon);
}

static class DeckDataProviderExtension
{
    /// <summary>Whether the deck contains the task's unit. True if the task doesn't name one.</summary>
    public static bool Has(this IDeckDataProvider decks, UnitTask task) =>
        task.UnitDefinition is not { } unit || decks.GetDeck().GetOccupiedSlots().Contains(unit);
}
