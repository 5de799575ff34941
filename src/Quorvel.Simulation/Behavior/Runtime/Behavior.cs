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

    [Transient]
    BehaviorTickData? tickData;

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

    internal ExecutionStack Stack => graph.Stack;

    public void Tick(
        IEntity ownEntity,
        SimulationFrame frame,
        IBattleSimulationDataProvider battleDataProvider,
        IRandomProvider randomProvider,
        IBalancingDataProvider balancingDataProvider,
        IPositionProvider positionProvider)
    {
        // All behaviours of a battle work with the same providers, so one context serves for good.
        tickData ??= new BehaviorTickData(
            ownEntity, frame, battleDataProvider, randomProvider, balancingDataProvider, positionProvider, this);
        tickData.OwnEntity = ownEntity;
        tickData.Frame = frame;

        activeNodes = Run(activeNodes, tickData);
        DestroyBehaviorFinished = graph.DestroyNodes is null || (ownEntity.ToBeDestroyed && activeNodes.Length == 0);
    }

    /// <summary>Runs nodes at once, in the middle of whatever calls: none of them stays active.</summary>
    internal void RunAtOnce(List<ControlNode> nodes, BehaviorTickData context) => Run(CollectionsMarshal.AsSpan(nodes), context);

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

        // It may lie about for long, and a dead boss holds a thousand hits.
        tickData?.OwnEntity = null!;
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
