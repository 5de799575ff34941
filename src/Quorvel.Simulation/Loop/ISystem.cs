namespace Quorvel.Simulation;

/// <summary>
/// One rule set of the battle. A system keeps nothing that changes during a battle in its own fields: all of that lies in the
/// frame's state, so that a copied frame holds everything the next tick reads.
/// </summary>
public interface ISystem
{
    void Tick(SimulationFrame frame);

    /// <summary>Sets this system's part of the first frame up.</summary>
    void Initialize(SimulationFrame frame);
}
