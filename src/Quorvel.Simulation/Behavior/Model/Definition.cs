using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A node of a behaviour graph in its stored form. The runtime node is in the same file and declares the ports.</summary>
public abstract class Definition
{
    public DefinitionId Id { get; set; }

    /// <summary>Creates the runtime node for a single graph, with the options of this definition.</summary>
    internal abstract Node CreateNode();
}
