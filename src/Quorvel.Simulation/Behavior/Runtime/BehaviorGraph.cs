namespace Quorvel.Simulation;

/// <summary>A graph in executable form, created once per battle and shared by all behaviours that run it.</summary>
sealed class BehaviorGraph(
    string id, bool isPassive, ControlNode[] startNodes, ControlNode[]? destroyNodes, int stateSlots, ExecutionStack stack)
{
    readonly List<ControlNode[]> knownNodeSets = [startNodes];

    public string Id => id;
    public bool IsPassive => isPassive;
    public ControlNode[] StartNodes => startNodes;

    /// <summary>The nodes that run after the entity was removed, or null if the graph has none.</summary>
    public ControlNode[]? DestroyNodes => destroyNodes;

    public int StateSlots => stateSlots;
    public ExecutionStack Stack => stack;

    /// <summary>Returns the same array for the same nodes, because a few sets recur constantly. Copies can then share the array, and loops of attacks do not allocate.</summary>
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
