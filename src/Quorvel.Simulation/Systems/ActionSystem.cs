using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Executes one kind of command. What it refuses changes nothing, and the log says why.</summary>
abstract class ActionSystem<TAction> : System where TAction : PlayerAction
{
    readonly Action<SimulationFrame, TAction> execute;

    protected ActionSystem(BattleProviders providers) : base(providers) => execute = ExecuteAction;

    public sealed override void Tick(SimulationFrame frame) => frame.ForEachAction(execute);

    protected abstract void ExecuteAction(SimulationFrame frame, TAction action);

    /// <summary>Says why a command is not executed. Always false.</summary>
    protected static bool Refuse(string reason)
    {
        CoreLogger.Error(LoggerSimulation.Simulation_System, reason);
        return false;
    }
}
