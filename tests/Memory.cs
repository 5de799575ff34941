namespace Quorvel;

/// <summary>
/// Counts the bytes that this thread takes, apart from collections: then it loses the rest of its own, and it looks as if it had used it.
/// Threads beside this one may bring that about.
/// </summary>
static class Memory
{
    const int Tries = 5;

    public static long TakenBy(Action action)
    {
        long taken = 0;
        for (int i = 0; i < Tries; i++)
            if (TryMeasure(action, out taken)) break;
        return taken;
    }

    /// <summary>For what cannot be done again: steps in which memory is collected do not count.</summary>
    public static long TakenBy(int steps, Action step)
    {
        long sum = 0;
        for (int i = 0; i < steps; i++)
            if (TryMeasure(step, out long taken)) sum += taken;
        return sum;
    }

    static bool TryMeasure(Action action, out long taken)
    {
        int collections = GC.CollectionCount(0);
        long before = GC.GetAllocatedBytesForCurrentThread();
        action();
        taken = GC.GetAllocatedBytesForCurrentThread() - before;
        return GC.CollectionCount(0) == collections;
    }
}
