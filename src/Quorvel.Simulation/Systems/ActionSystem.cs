using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Executes one type of player action. Rejected actions change nothing, and the reason is logged.</summary>
abstract class ActionSystem<TAction> : System where TAction : PlayerAction
{
    readonly Action<SimulationFrame, TAction> execute;

    protected ActionSystem(BattleProviders providers) : base(providers) => execute = ExecuteAction;

    public sealed override void Tick(SimulationFrame frame) => frame.ForEachAction(execute);

    protected abstract void ExecuteAction(SimulationFrame frame, TAction action);

    /// <summary>Logs why an action is rejected. Always returns false.</summary>
    protected static bool Refuse(string reason)
    {
        CoreLogger.Error(LoggerSimulation.Simulation_System, reason);
        return false;
    }
}
