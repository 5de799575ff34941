using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>What every system may ask. It stays the same all battle long.</summary>
sealed record BattleProviders(
    IBattleSimulationDataProvider BattleDataProvider,
    IRandomProvider RandomProvider,
    IBalancingDataProvider BalancingDataProvider,
    IPositionProvider PositionProvider);

/// <summary>A rule set that overrides what it needs.</summary>
abstract class System(BattleProviders providers) : ISystem
{
    protected readonly IBattleSimulationDataProvider battleDataProvider = providers.BattleDataProvider;
    protected readonly IRandomProvider randomProvider = providers.RandomProvider;
    protected readonly IBalancingDataProvider balancingDataProvider = providers.BalancingDataProvider;
    protected readonly IPositionProvider positionProvider = providers.PositionProvider;

    public virtual void Initialize(SimulationFrame frame)
    {
    }

    public virtual void Tick(SimulationFrame frame)
    {
    }
}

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
