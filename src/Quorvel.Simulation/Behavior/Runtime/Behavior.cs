using System.Runtime.InteropServices;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// One running graph on one entity. The nodes are shared; its own are the nodes that run in the next tick, what nodes remember, its
/// variables and the entity it acts for.
/// </summary>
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

    /// <summary>Runs on while its entity is stunned or petrified.</summary>
    public bool IsPassive => graph.IsPassive;

    /// <summary>On whose behalf it acts: damage counts for that entity, wherever the graph runs.</summary>
    public EntityData? EntityData { get; set; }

    /// <summary>False until the first tick, and while the entity's end still keeps a node busy.</summary>
    public bool DestroyBehaviorFinished { get; private set; }

    /// <summary>The effect that it showed last, and how it said so. They never change, so the next one that is alike is the same.</summary>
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
        // The behaviours of a battle run one after the other and with the same providers, so one context serves them all.
        var context = Stack.Context ??= new BehaviorTickData(
            ownEntity, frame, battleDataProvider, randomProvider, balancingDataProvider, positionProvider, this);
        (context.OwnEntity, context.Behavior, context.Frame) = (ownEntity, this, frame);

        activeNodes = Run(activeNodes, context);
        DestroyBehaviorFinished = graph.DestroyNodes is null || (ownEntity.ToBeDestroyed && activeNodes.Length == 0);
    }

    /// <summary>Runs nodes at once, in the middle of a tick in which this behaviour has run already: none of them stays active.</summary>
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

    /// <summary>Turns to what the graph does at its entity's end. Starts anew when asked again.</summary>
    public void InitDestroyBehavior() => activeNodes = graph.DestroyNodes ?? [];

    public Variable<T>? GetVariable<T>(string name) => (variables ??= new VariableTable()).GetVariable<T>(name);

    public void DeleteVariable(string name) => variables?.DeleteVariable(name);

    public Behavior Copy() => new(this);

    /// <summary>As if it had never run, for another entity.</summary>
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

    /// <summary>The nodes that want to run in the next tick.</summary>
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

/// <summary>Something went wrong in a behaviour graph; the text names the graph and, where there is one, the node.</summary>
public sealed class BehaviorException(string message, Exception innerException) : Exception(message, innerException);
