using Quorvel.Core;

namespace Quorvel.Quests;

public static class QuestMessages
{
    /// <summary>A battle that counts towards tasks has ended.</summary>
    public sealed record UpdateBattleQuestsTasksMessage(BattleOutcome Battle) : IMessage;

    /// <summary>A career stage was added, or a reward of the career was collected.</summary>
    public sealed record CareerQuestsUpdated : IMessage;

    /// <summary>A career task's reward was collected.</summary>
    public sealed record QuestTaskCollected : IMessage;

    /// <summary>A career or pool task has progressed; see <see cref="IQuestService.GetNewQuestProgress"/>.</summary>
    public sealed record NewQuestProgress : IMessage
    {
        public static NewQuestProgress Instance { get; } = new();
    }
}
