using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Quests;

/// <summary>Answers questions about the career.</summary>
public interface IQuestDataProvider
{
    /// <summary>The stage that the player is at.</summary>
    QuestlineVO? GetCurrent();

    /// <summary>Nothing for a stage that is still to come.</summary>
    QuestlineVO? GetQuestLine(string questlineId);

    /// <summary>Of the stage that the player is at. When all its tasks are done, the stage itself waits.</summary>
    int GetCollectableTaskCount();

    /// <summary>The trophies at which a tab of the quests opens.</summary>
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
