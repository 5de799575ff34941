using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>An action that the bot has decided on. Like a person, it takes a moment between the decision and the tap.</summary>
public abstract class BotAction(int priority)
{
    /// <summary>The resource that the action spends. A strategy with a higher priority may be saving it.</summary>
    public BotResources NeededResourceId { get; set; }

    /// <summary>The tick in which it was decided.</summary>
    public uint CreationTick { get; set; }

    /// <summary>The earliest tick in which it may be executed.</summary>
    public uint ExecutionTick { get; set; }

    /// <summary>The priority of the strategy that proposed it.</summary>
    public int Priority { get; } = priority;

    /// <param name="currentFrame">The frame that receives the command.</param>
    public abstract void Execute(IReadOnlySimulationFrame currentFrame);
}

public enum BotResources
{
    None = 0,
    Mana = 1,
}
