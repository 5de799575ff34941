namespace Quorvel.Simulation;

/// <summary>
/// What graphs need only while they run: the nodes that ask for the next tick, the entity lists in use, how deep the nodes are
/// nested and for whom they run. The graphs of a battle share one, since a battle runs on one thread, and so a tick allocates nothing.
/// </summary>
sealed class ExecutionStack
{
    // Honest graphs nest a few dozen nodes. More means control running in circles, or a unit whose arrival makes the next one; that
    // takes kilobytes of the thread's stack each time, so the limit has to come early.
    const int MaxDepth = 250;

    NextNode[] nextNodes = new NextNode[16];
    int nextNodeCount;
    readonly List<List<IEntity>> entityLists = [];
    int listsInUse;
    int depth;

    /// <summary>Made with the first tick.</summary>
    public BehaviorTickData? Context { get; set; }

    /// <summary>Everything gathered from here on is gone at <see cref="Close"/>.</summary>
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
            throw new InvalidOperationException("Control runs in circles without ever waiting for the next tick.");
    }

    public void Leave() => depth--;

    /// <summary>In the order of the first request.</summary>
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

    /// <summary>An empty list that its reader may change; it is good until the running tick ends.</summary>
    public List<IEntity> RentList()
    {
        if (listsInUse == entityLists.Count)
            entityLists.Add([]);
        return entityLists[listsInUse++];
    }

    /// <summary>
    /// Not the bare node: an array of those checks the kind of each node that it takes, and every entity writes here in every tick.
    /// </summary>
    public readonly record struct NextNode(ControlNode Node);

    public readonly record struct Mark(int NextNodes, int Lists, int Depth);
}
