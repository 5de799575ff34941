using Quorvel.Core;

namespace Quorvel.Simulation;

public enum DebugLogLevel
{
    Info = 0,
    Warning = 1,
    Error = 2,
}

/// <summary>Logs a message when control reaches it.</summary>
public sealed class DebugLogDefinition : Definition
{
    public string Message { get; init; } = "";
    public DebugLogLevel LogLevel { get; init; }

    internal override Node CreateNode() => new DebugLogNode(this);
}

sealed class DebugLogNode(DebugLogDefinition definition) : ActionNode
{
    protected override void Act(BehaviorTickData context)
    {
        switch (definition.LogLevel)
        {
            case DebugLogLevel.Warning:
                CoreLogger.Warning(LoggerSimulation.Simulation_Behavior, definition.Message, nameof(DebugLogNode));
                break;
            case DebugLogLevel.Error:
                CoreLogger.Error(LoggerSimulation.Simulation_Behavior, definition.Message, nameof(DebugLogNode));
                break;
            default:
                CoreLogger.Info(LoggerSimulation.Simulation_Behavior, definition.Message, nameof(DebugLogNode));
                break;
        }
    }
}
