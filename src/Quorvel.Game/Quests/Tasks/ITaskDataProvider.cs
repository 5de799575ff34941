using Quorvel.Ui;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>Answers questions about a task, whatever it counts.</summary>
public interface ITaskDataProvider
{
    TaskViewData GetViewData(Task task);

    /// <summary>What a career task starts with when its turn comes: some kinds count what the player has already.</summary>
    long GetInitialValue(Task task);

    /// <summary>The target.</summary>
    long GetAmount(Task task);
}

/// <summary>How a task is shown.</summary>
/// <param name="ExtraIcon">The smaller one, for what happens to the first.</param>
public readonly record struct TaskViewData(string Description, TaskIcon Icon, TaskIcon? ExtraIcon = null);
