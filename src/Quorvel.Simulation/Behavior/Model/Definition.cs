using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// One node of a behaviour graph as its author wrote it. A definition and the node that it becomes stand in one file; the ports are
/// declared once, by the node.
/// </summary>
public abstract class Definition
{
    public DefinitionId Id { get; set; }

    /// <summary>The node belongs to a single graph: what an author may choose in the definition is decided here, once.</summary>
    internal abstract Node CreateNode();
}
