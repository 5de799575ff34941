using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Rooms;
using Quorvel.Tutorials;

namespace Quorvel.Quests;

/// <summary>Translates game events into task progress. Each event is counted once.</summary>
public sealed class QuestlineTaskListener(
    IMessageHubService messageHub,
    ITaskUpdateService tasks,
    IReadOnlyList<IBattleTaskHandler> battleTasks,
    HaveResourceTaskHandler haveResource,
    CollectResourceTaskHandler collectResource,
    UpgradeRoomTaskHandler upgradeRoom,
    ReachCriticalDamageTaskHandler reachCriticalDamage) : IInitializable, IDisposable
{
    public void Initialize()
    {
        On<QuestMessages.UpdateBattleQuestsTasksMessage>(OnBattleEnded);
        On<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated);
        On<RoomMessages.RoomUpgradedMessage>(message => tasks.UpdateSingle<UpgradeRoomTask>(
            (task, entry) => upgradeRoom.GetUpdateValue(task, message.RoomDefinitionId, entry.Progress)));
        On<UnitMessages.UnitLevelChangedMessage>(message =>
        {
            UpdateCriticalDamage();
            tasks.UpdateSingle<UpgradeUnitsToLevelTask>(
                (task, _) => UpgradeUnitsToLevelTaskHandler.GetUpdateValue(task, message.UnitDefinition, message.NewLevel));
        });
        On<UnitMessages.UnitUnlockedMessage>(message =>
        {
            UpdateCriticalDamage();
            tasks.UpdateSingle<UpgradeUnitsToLevelTask>(
                (task, _) => UpgradeUnitsToLevelTaskHandler.GetUpdateValue(task, message.UnitDefinition));
        });
        On<CraftingMessages.CraftingResultCollectedMessage>(message => tasks.UpdateSingle<CraftSpellsTask>(
            (task, _) => CraftSpellsTaskHandler.GetUpdateValue(task, message.Result, message.Amount)));
        On<RewardMessages.ShowLootBoxOpening>(message =>
        {
            if (message.ParentReward is LootContainerReward)
                tasks.UpdateSingle<OpenChestsTask>((_, _) => 1);
        });
        On<QuestMessages.QuestTaskCollected>(_ => tasks.UpdateSingle<SolveQuestsTask>((_, _) => 1));
        On<TaskPoolMessages.PoolTaskCollected>(_ => tasks.UpdateSingle<SolveQuestsTask>((_, _) => 1));
        On<TutorialMessages.TutorialFinished>(message => tasks.UpdateSingle<FinishTutorialTask>(
            (task, _) => FinishTutorialTaskHandler.GetUpdateValue(task, message.TutorialKey)));
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void On<TMessage>(Action<TMessage> count) where TMessage : class, IMessage => messageHub.Subscribe(count, this);

    void OnBattleEnded(QuestMessages.UpdateBattleQuestsTasksMessage message) => tasks.Update(session =>
    {
        foreach (var handler in battleTasks)
            handler.Update(session, message.Battle);
    });

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        var resource = message.Resource;
        tasks.UpdateSingle<HaveResourceTask>((task, entry) => haveResource.GetUpdateValue(task, resource, entry.Progress));

        // Resources refunded for a cancelled production do not count as collected.
        if (message.Source != ResourceUpdateSource.CancelledProduction)
            tasks.UpdateSingle<CollectResourceTask>((task, _) => collectResource.GetUpdateValue(task, resource.Definition, message.ChangeAmount));
    }

    /// <summary>Every unit contributes to the critical damage, from its first level on.</summary>
    void UpdateCriticalDamage() =>
        tasks.UpdateSingle<ReachCriticalDamageTask>((_, entry) => reachCriticalDamage.GetUpdateValue(entry.Progress));
}
