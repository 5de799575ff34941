using System.Numerics;
using Quorvel.Core;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>Reveals hidden tasks when they are completed, and lets the player collect their rewards.</summary>
public sealed class TaskPoolEventListener(
    IMessageHubService messageHub, ITaskPoolService pools, ITaskDataProvider tasks, IUiService ui) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<TaskMessages.TaskCollectableMessage>(OnTaskCollectable, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnTaskCollectable(TaskMessages.TaskCollectableMessage message)
    {
        if (message is not { PoolType: PoolType.HiddenLifetimeTasks, TaskProgression.State: TaskState.Collectable })
            return;
        ui.Open(new CollectRewardsPopupUiData(
            tasks.GetViewData(message.Task).Description,
            message.Rewards,
            () => pools.CollectTask(message.TaskPoolEntryDefinition, Vector3.Zero)));
    }
}
