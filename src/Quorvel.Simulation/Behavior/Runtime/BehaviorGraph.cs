namespace Quorvel.Simulation;

/// <summary>A built graph: made once per battle, shared by every behaviour that runs it.</summary>
sealed class BehaviorGraph(
    string id, bool isPassive, ControlNode[] startNodes, ControlNode[]? destroyNodes, int stateSlots, ExecutionStack stack)
{
    readonly List<ControlNode[]> knownNodeSets = [startNodes];

    public string Id => id;
    public bool IsPassive => isPassive;
    public ControlNode[] StartNodes => startNodes;

    /// <summary>What runs once the entity is marked to be destroyed; null when the graph has nothing to say then.</summary>
    public ControlNode[]? DestroyNodes => destroyNodes;

    public int StateSlots => stateSlots;
    public ExecutionStack Stack => stack;

    /// <summary>
    /// The same few sets of waiting nodes come again and again. Handing out the same array for the same nodes lets copies share it
    /// and keeps a loop of attacks free of allocations.
    /// </summary>
    public ControlNode[] GetNodeSet(ReadOnlySpan<ExecutionStack.NextNode> nodes, ControlNode[] likely)
    {
        if (IsSame(nodes, likely))
            return likely;

        foreach (var known in knownNodeSets)
        {
            if (IsSame(nodes, known))
                return known;
        }

        var set = new ControlNode[nodes.Length];
        for (var i = 0; i < set.Length; i++)
            set[i] = nodes[i].Node;
        knownNodeSets.Add(set);
        return set;
    }

    static bool IsSame(ReadOnlySpan<ExecutionStack.NextNode> a, ControlNode[] b)
    {
        if (a.Length != b.Length)
            return false;

        for (var i = 0; i < b.Length; i++)
        {
            if (a[i].Node != b[i])
                return false;
        }

        return true;
    }
}
