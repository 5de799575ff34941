using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// One node of a built graph. Every entity that runs the graph shares it, so a node keeps nothing that differs between them: that
/// belongs into a <see cref="NodeState"/> or a variable. The few nodes that keep scratch of their own say so.
/// </summary>
/// <param name="outputs">The ports on which the node itself answers; the type that the reader asks for decides the value.</param>
abstract class Node(params PortId[] outputs)
{
    public DefinitionId Id { get; set; }

    /// <summary>The place of this node's state within each behaviour.</summary>
    public int StateSlot { get; set; }

    public virtual bool HasOutputs => outputs.Length > 0;

    public virtual Input[] Inputs => [];

    public virtual IValueProvider GetOutput(PortId port) =>
        outputs.Contains(port) && this is IValueProvider provider ? provider : throw new InvalidNodeOutputPortException(this, port);

    /// <summary>
    /// A port may take several types, each in an input of its own. False when nothing took the value: the graph runs on as if the
    /// link were not there.
    /// </summary>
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

/// <summary>What one behaviour remembers for one node, made when the node first asks for it.</summary>
abstract class NodeState : ICopyable<NodeState>
{
    public abstract NodeState Copy();
}

sealed class InvalidNodeOutputPortException(Node node, PortId port)
    : Exception($"Invalid port {port} requested from output node {node.GetType().Name}");
