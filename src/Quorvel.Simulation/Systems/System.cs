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
