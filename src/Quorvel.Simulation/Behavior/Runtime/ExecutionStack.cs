namespace Quorvel.Simulation;

/// <summary>
/// The temporary data of running graphs: the nodes to run in the next tick, the rented lists, the nesting depth and the context. Shared by
/// all graphs of a battle, which runs on one thread, to avoid allocations.
/// </summary>
sealed class ExecutionStack
{
    // Valid graphs nest a few dozen nodes. More means that control runs in circles, or that spawned units keep spawning others. Each level
    // uses kilobytes of the thread's stack, so the limit must be low.
    const int MaxDepth = 250;

    NextNode[] nextNodes = new NextNode[16];
    int nextNodeCount;
    readonly List<List<IEntity>> entityLists = [];
    int listsInUse;
    int depth;

    /// <summary>Created in the first tick.</summary>
    public BehaviorTickData? Context { get; set; }

    /// <summary>Marks a position. <see cref="Close"/> discards everything that was added after it.</summary>
    public Mark Open() => new(nextNodeCount, listsInUse, depth);

    public void Close(Mark start)
    {
        nextNodeCount = start.NextNodes;
        while (listsInUse > start.Lists)
            entityLists[--listsInUse].Clear();
        depth = start.Depth;
    }

    public void Enter()
    {
        if (++depth > MaxDepth)
            throw new InvalidOperationException("The nodes form an endless loop that never waits for the next tick.");
    }

    public void Leave() => depth--;

    /// <summary>Schedules a node for the next tick, once and in order of the first request.</summary>
    public void RunNextTick(ControlNode node)
    {
        for (var i = 0; i < nextNodeCount; i++)
        {
            if (nextNodes[i].Node == node)
                return;
        }

        if (nextNodeCount == nextNodes.Length)
            Array.Resize(ref nextNodes, nextNodeCount * 2);
        nextNodes[nextNodeCount++] = new NextNode(node);
    }

    public ReadOnlySpan<NextNode> NextNodesSince(Mark start) => nextNodes.AsSpan(start.NextNodes, nextNodeCount - start.NextNodes);

    /// <summary>Returns an empty list that the caller can modify until the enclosing <see cref="Close"/>.</summary>
    public List<IEntity> RentList()
    {
        if (listsInUse == entityLists.Count)
            entityLists.Add([]);
        return entityLists[listsInUse++];
    }

    /// <summary>A struct around the node, which avoids a type check on each write: every entity writes here in every tick.</summary>
    public readonly record struct NextNode(ControlNode Node);

    public readonly record struct Mark(int NextNodes, int Lists, int Depth);
}
