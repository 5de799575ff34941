namespace Quorvel.Simulation;

/// <summary>
/// A part of the battle's rules. State that changes during a battle belongs in the frame instead of in fields, so that a copied frame
/// contains everything the next tick reads.
/// </summary>
public interface ISystem
{
    void Tick(SimulationFrame frame);

    /// <summary>Sets up this system's part of the first frame.</summary>
    void Initialize(SimulationFrame frame);
}
