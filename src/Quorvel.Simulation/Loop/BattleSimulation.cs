using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Runs a battle tick by tick, applying every system to a frame in a fixed order. The same inputs give the same battle on every machine.</summary>
public sealed class BattleSimulation
{
    readonly IReadOnlyList<ISystem> systems;

    public BattleSimulation(
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider,
        IBattleService battleService,
        BattleObjectiveProgressHandler objectiveHandler,
        ISimulationTutorialDataProvider simulationTutorialDataProvider)
        : this(SystemsFactory.Create(
            battleDataProvider,
            randomProvider,
            balancingDataProvider,
            positionProvider,
            battleService,
            objectiveHandler,
            simulationTutorialDataProvider))
    {
    }

    internal BattleSimulation(IReadOnlyList<ISystem> systems) => this.systems = systems;

    public SimulationFrame CreateInitialFrame()
    {
        var frame = new SimulationFrame();
        for (var i = 0; i < systems.Count; i++)
        {
            try
            {
                systems[i].Initialize(frame);
            }
            catch (Exception exception)
            {
                LogFailure("Encountered error during system initialization for", systems[i], exception);
            }
        }

        return frame;
    }

    /// <summary>
    /// Returns the state for the next frame. With the simulation buffer, the systems work on a copy and leave the given frame unchanged.
    /// Without it, they modify its state in place.
    /// </summary>
    public SimulationState Tick(SimulationFrame frame, bool useSimulationBuffer)
    {
        var workFrame = useSimulationBuffer ? frame.Copy() : frame;
        if (useSimulationBuffer)
            workFrame.DropForbiddenActions();
        for (var i = 0; i < systems.Count; i++)
        {
            // A failing system must not stop the battle, so the others continue.
            try
            {
                systems[i].Tick(workFrame);
            }
            catch (Exception exception)
            {
                LogFailure("Encountered error during system execution for", systems[i], exception);
            }
        }

        workFrame.OnFrameComplete();
        return workFrame.State;
    }

    static void LogFailure(string what, ISystem system, Exception exception)
    {
        CoreLogger.Error(LoggerSimulation.Simulation_General, $"{what}: {system.GetType().Name}");
        CoreLogger.Exception(LoggerSimulation.Simulation_General, exception);
    }
}
