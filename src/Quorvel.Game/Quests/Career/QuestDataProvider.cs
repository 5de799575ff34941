using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Quests;

/// <summary>Provides the player's career, a sequence of stages with tasks.</summary>
public interface IQuestDataProvider
{
    /// <summary>The player's current stage.</summary>
    QuestlineVO? GetCurrent();

    /// <summary>null for a stage that the player has not reached yet.</summary>
    QuestlineVO? GetQuestLine(string questlineId);

    /// <summary>The number of collectable tasks in the current stage, or 1 if the stage itself is collectable.</summary>
    int GetCollectableTaskCount();

    /// <summary>The trophies that unlock a tab of the quests panel.</summary>
    long GetRequiredUnlockAmount(QuestsTabType tabType);
}

public sealed class QuestDataProvider(QuestModel model, IGameDefinitionDataProvider definitions) : IQuestDataProvider
{
    public QuestlineVO? GetCurrent() => model.GetCurrent();
    public QuestlineVO? GetQuestLine(string questlineId) => model.GetQuestline(questlineId);

    public int GetCollectableTaskCount() => GetCurrent() switch
    {
        null => 0,
        { State: QuestlineState.Completable } => 1,
        var current => current.Progression.Values.Count(entry => entry.State == TaskState.Collectable),
    };

    public long GetRequiredUnlockAmount(QuestsTabType tabType) => definitions.GetRequiredTrophies(tabType);
}
