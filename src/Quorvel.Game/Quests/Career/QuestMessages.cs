using Quorvel.Core;

namespace Quorvel.Quests;

public static class QuestMessages
{
    /// <summary>A battle is over and counts.</summary>
    public sealed record UpdateBattleQuestsTasksMessage(BattleOutcome Battle) : IMessage;

    /// <summary>A stage of the career came, or something of it was collected.</summary>
    public sealed record CareerQuestsUpdated : IMessage;

    /// <summary>A task of the career, that is.</summary>
    public sealed record QuestTaskCollected : IMessage;

    /// <summary>Of any task, also of the pools: <see cref="IQuestService.GetNewQuestProgress"/> has it.</summary>
    public sealed record NewQuestProgress : IMessage
    {
        public static NewQuestProgress Instance { get; } = new();
    }
}
