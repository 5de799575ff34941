using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Quests;

/// <summary>Answers questions about the career.</summary>
public interface IQuestDataProvider
{
    /// <summary>The stage that the player is at.</summary>
    QuestlineVO? GetCurrent();

    QuestlineVO? GetQuestLine(string questlineId);

    /// <summary>Of the stage that the player is at.</summary>
    int GetCollectableTaskCount();

    /// <summary>The trophies at which a tab of the quests opens.</summary>
    long GetRequiredUnlockAmount(QuestsTabType tabType);
}
