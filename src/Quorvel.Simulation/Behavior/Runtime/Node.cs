using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// A node of an executable graph, shared by all entities that run it. Data of a single entity belongs in a <see cref="NodeState"/> or a
/// variable. Fields for temporary values are marked as such.
/// </summary>
/// <param name="outputs">The output ports that the node itself provides. The type that the reader requests determines the value.</param>
abstract class Node(params PortId[] outputs)
{
    public DefinitionId Id { get; set; }

    /// <summary>The index of this node's state in each behaviour.</summary>
    public int StateSlot { get; set; }

    public virtual bool HasOutputs => outputs.Length > 0;

    public virtual Input[] Inputs => [];

    public virtual IValueProvider GetOutput(PortId port) =>
        outputs.Contains(port) && this is IValueProvider provider ? provider : throw new InvalidNodeOutputPortException(this, port);

    /// <summary>Links a provider to a port, which may have several inputs of different types. If none of them accepts the value, returns false and ignores the link.</summary>
    public bool LinkInput(IValueProvider provider, PortId port)
    {
        var isTaken = false;
        foreach (var input in Inputs)
            isTaken |= input.Port == port && input.TryLink(provider);
        return isTaken;
    }

    protected T GetState<T>(BehaviorTickData context) where T : NodeState, new() => context.Behavior.GetNodeState<T>(StateSlot);

    public override string ToString() => $"node {Id} ({GetType().Name})";
}

/// <summary>The state of a node in one behaviour, created on first access.</summary>
abstract class NodeState : ICopyable<NodeState>
{
    public abstract NodeState Copy();
}

sealed class InvalidNodeOutputPortException(Node node, PortId port)
    : Exception($"Invalid port {port} requested from output node {node.GetType().Name}");
