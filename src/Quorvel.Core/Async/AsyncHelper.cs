using System.Collections;

namespace Quorvel.Core;

public static class AsyncHelper
{
    /// <summary>
    /// Runs the action for every element. Yields after every batchSize + 1 of them, so that a long sequence doesn't block a frame;
    /// a short one completes synchronously.
    /// </summary>
    public static async Task ForEach<T>(IEnumerable collection, int batchSize, Action<T> action)
    {
        var done = 0;
        foreach (T element in collection)
        {
            done++;
            action(element);
            if (done <= batchSize)
                continue;

            done = 0;
            // Under the engine, this resumes in the next frame.
            await Task.Yield();
        }
    }
}
