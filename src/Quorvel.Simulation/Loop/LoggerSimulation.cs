namespace Quorvel.Simulation;

/// <summary>The log tags of the battle simulation.</summary>
public enum LoggerSimulation
{
    Simulation_General = 0,
    Simulation_System = 1,
    Simulation_Component = 2,
    Simulation_Behavior = 3,
}
