using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>One thing that the bot means to do. Like a person it needs a moment between the decision and the tap.</summary>
public abstract class BotAction(int priority)
{
    /// <summary>What a strategy may be saving for something better.</summary>
    public BotResources NeededResourceId { get; set; }

    /// <summary>The tick in which it was decided.</summary>
    public uint CreationTick { get; set; }

    /// <summary>Not before this tick.</summary>
    public uint ExecutionTick { get; set; }

    /// <summary>Of the strategy that wants it.</summary>
    public int Priority { get; } = priority;

    /// <param name="currentFrame">The frame that takes the command.</param>
    public abstract void Execute(IReadOnlySimulationFrame currentFrame);
}

public enum BotResources
{
    None = 0,
    Mana = 1,
}
