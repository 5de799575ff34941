namespace Quorvel;

/// <summary>
/// Measures how many bytes the current thread allocates. Repeats the measurement if there was a garbage collection meanwhile, which any thread can
/// cause: it takes the rest of this thread's buffer, which then counts as allocated.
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

    /// <summary>For steps that cannot be repeated: those during which a garbage collection ran are left out of the sum.</summary>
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
