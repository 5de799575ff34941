namespace Quorvel;

static class Memory
{
    const int Tries = 5;

    /// <summary>
    /// The bytes that an action takes. Tries in which memory is collected do not count: then this thread loses the rest of its own, and it looks
    /// as if it had used it. Threads beside this one may bring that about.
    /// </summary>
    public static long TakenBy(Action action)
    {
        long taken = 0;
        for (int i = 0; i < Tries; i++)
        {
            int collections = GC.CollectionCount(0);
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            taken = GC.GetAllocatedBytesForCurrentThread() - before;
            if (GC.CollectionCount(0) == collections) break;
        }

        return taken;
    }
}
