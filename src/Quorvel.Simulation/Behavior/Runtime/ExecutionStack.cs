using System.Runtime.InteropServices;

namespace Quorvel.Simulation;

/// <summary>
/// What graphs need only while they run: the nodes that ask for the next tick, the entity lists in use and how deep the nodes are
/// nested. The graphs of a battle share one, since a battle runs on one thread, and so a tick allocates nothing.
/// </summary>
sealed class ExecutionStack
{
    // Honest graphs nest a few dozen nodes. More means control running in circles, or a unit whose arrival makes the next one; that
    // takes kilobytes of the thread's stack each time, so the limit has to come early.
    const int MaxDepth = 250;

    readonly List<ControlNode> nextNodes = [];
    readonly List<List<IEntity>> entityLists = [];
    int listsInUse;
    int depth;

    /// <summary>The node that runs now; after an error the one that failed.</summary>
    public ControlNode? Current { get; private set; }

    /// <summary>Everything gathered from here on is gone at <see cref="Close"/>.</summary>
    public Mark Open() => new(nextNodes.Count, listsInUse, depth, Current);

    public void Close(Mark start)
    {
        nextNodes.RemoveRange(start.NextNodes, nextNodes.Count - start.NextNodes);
        while (listsInUse > start.Lists)
            entityLists[--listsInUse].Clear();
        depth = start.Depth;
        Current = start.Current;
    }

    public ControlNode? Enter(ControlNode node)
    {
        var caller = Current;
        Current = node;
        if (++depth > MaxDepth)
            throw new InvalidOperationException("Control runs in circles without ever waiting for the next tick.");
        return caller;
    }

    public void Leave(ControlNode? caller)
    {
        Current = caller;
        depth--;
    }

    /// <summary>In the order of the first request.</summary>
    public void RunNextTick(ControlNode node)
    {
        if (!nextNodes.Contains(node))
            nextNodes.Add(node);
    }

    public ReadOnlySpan<ControlNode> NextNodesSince(Mark start) =>
        CollectionsMarshal.AsSpan(nextNodes)[start.NextNodes..];

    /// <summary>An empty list that its reader may change; it is good until the running tick ends.</summary>
    public List<IEntity> RentList()
    {
        if (listsInUse == entityLists.Count)
            entityLists.Add([]);
        return entityLists[listsInUse++];
    }

    public readonly record struct Mark(int NextNodes, int Lists, int Depth, ControlNode? Current);
}
