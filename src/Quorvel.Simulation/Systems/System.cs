namespace Quorvel.Simulation;

/// <summary>The providers available to every system. They stay the same for the whole battle.</summary>
sealed record BattleProviders(
    IBattleSimulationDataProvider BattleDataProvider,
    IRandomProvider RandomProvider,
    IBalancingDataProvider BalancingDataProvider,
    IPositionProvider PositionProvider);

/// <summary>Base class of the systems, with access to the providers.</summary>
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
