using Quorvel.Core;

namespace Quorvel.Data.Tasks;

/// <summary>A stage of the career: a sequence of tasks, with rewards for completing all of them.</summary>
public sealed class QuestlineDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>The stage's number in the career, starting with 1.</summary>
    public int Order { get; private set; }

    /// <summary>In the order in which they are unlocked.</summary>
    public List<QuestTaskDefinition> Tasks { get; private set; } = [];

    public List<IReward> Rewards { get; private set; } = [];

    public void Update(int order, List<QuestTaskDefinition> tasks, List<IReward> rewards)
    {
        Order = order;
        Tasks = tasks;
        Rewards = rewards;
    }
}

public sealed class QuestTaskDefinition(Task task, List<IReward> rewards) : ISeedProvider
{
    public Task Task { get; } = task;
    public List<IReward> Rewards { get; } = rewards;

    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(Task.Id);
}
