using System.Runtime.InteropServices;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A running instance of a graph on an entity. Instances share the graph's nodes, but have their own active nodes, node states and variables.</summary>
public sealed class Behavior : IVariableProvider, ICopyable<Behavior>
{
    readonly BehaviorGraph graph;
    ControlNode[] activeNodes;
    VariableTable? variables;
    NodeState?[]? nodeStates;

    internal Behavior(BehaviorGraph graph)
    {
        this.graph = graph;
        activeNodes = graph.StartNodes;
    }

    Behavior(Behavior source)
    {
        graph = source.graph;
        variables = source.variables?.Copy();
        activeNodes = source.activeNodes;
        nodeStates = source.nodeStates is { } states ? Array.ConvertAll(states, state => state?.Copy()) : null;
        EntityData = source.EntityData;
        DestroyBehaviorFinished = source.DestroyBehaviorFinished;
    }

    public string Id => graph.Id;

    /// <summary>Whether it keeps running while its entity is stunned or petrified.</summary>
    public bool IsPassive => graph.IsPassive;

    /// <summary>The data of the entity that it acts on behalf of. Damage is credited to that entity, whichever entity the graph runs on.</summary>
    public EntityData? EntityData { get; set; }

    /// <summary>Whether nothing is left to run after the entity was removed. Always false before the first tick.</summary>
    public bool DestroyBehaviorFinished { get; private set; }

    /// <summary>The latest effect and its message. They are immutable, so equal ones are reused instead of created again.</summary>
    [Transient]
    internal VisualEffect? LatestEffect { get; set; }

    [Transient]
    internal SimulationMessages.VisualEffectMessage? LatestEffectMessage { get; set; }

    internal ExecutionStack Stack => graph.Stack;

    public void Tick(
        IEntity ownEntity,
        SimulationFrame frame,
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider)
    {
        // Behaviours run one after the other and with the same providers, so all of them share one context.
        var context = Stack.Context ??= new BehaviorTickData(
            ownEntity, frame, battleDataProvider, randomProvider, balancingDataProvider, positionProvider, this);
        (context.OwnEntity, context.Behavior, context.Frame) = (ownEntity, this, frame);

        activeNodes = Run(activeNodes, context);
        DestroyBehaviorFinished = graph.DestroyNodes is null || (ownEntity.ToBeDestroyed && activeNodes.Length == 0);
    }

    /// <summary>Runs nodes immediately, in a tick in which this behaviour has already run. None of them stays active.</summary>
    internal void RunAtOnce(List<ControlNode> nodes, IEntity ownEntity)
    {
        var context = Stack.Context!;
        var (interruptedEntity, interrupted) = (context.OwnEntity, context.Behavior);
        (context.OwnEntity, context.Behavior) = (ownEntity, this);
        try
        {
            Run(CollectionsMarshal.AsSpan(nodes), context);
        }
        finally
        {
            (context.OwnEntity, context.Behavior) = (interruptedEntity, interrupted);
        }
    }

    /// <summary>Switches to the graph's destroy nodes. Calling it again restarts them.</summary>
    public void InitDestroyBehavior() => activeNodes = graph.DestroyNodes ?? [];

    public Variable<T>? GetVariable<T>(string name) => (variables ??= new VariableTable()).GetVariable<T>(name);

    public void DeleteVariable(string name) => variables?.DeleteVariable(name);

    public Behavior Copy() => new(this);

    /// <summary>Restores the initial state, so that another entity can use the behaviour.</summary>
    internal void Reset()
    {
        activeNodes = graph.StartNodes;
        variables?.Clear();
        nodeStates.AsSpan().Clear();
        EntityData = null;
        DestroyBehaviorFinished = false;
    }

    internal T GetNodeState<T>(int slot) where T : NodeState, new()
    {
        nodeStates ??= new NodeState?[graph.StateSlots];
        return (T)(nodeStates[slot] ??= new T());
    }

    /// <summary>Runs the nodes and returns those to run in the next tick.</summary>
    ControlNode[] Run(ReadOnlySpan<ControlNode> nodes, BehaviorTickData context)
    {
        var start = Stack.Open();
        try
        {
            foreach (var node in nodes)
                node.Run(context);
            return graph.GetNodeSet(Stack.NextNodesSince(start), activeNodes);
        }
        finally
        {
            Stack.Close(start);
        }
    }
}

/// <summary>An error in a behaviour graph. The message names the graph and, if applicable, the node.</summary>
public sealed class BehaviorException(string message, Exception innerException) : Exception(message, innerException);
