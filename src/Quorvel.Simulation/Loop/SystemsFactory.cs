namespace Quorvel.Simulation;

/// <summary>The rules of a battle in the order in which they work: a later system sees what the earlier ones did in the same tick.</summary>
public static class SystemsFactory
{
    public static IReadOnlyList<ISystem> Create(
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider,
        IBattleService battleService,
        BattleObjectiveProgressHandler objectiveHandler,
        ISimulationTutorialDataProvider simulationTutorialDataProvider) => throw new NotImplementedException();
}
