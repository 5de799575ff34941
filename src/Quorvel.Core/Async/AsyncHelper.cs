using System.Collections;

namespace Quorvel.Core;

public static class AsyncHelper
{
    /// <summary>
    /// Works through a long sequence without holding up the frames: it pauses once more than batchSize elements are done. A short
    /// sequence is finished when the call returns.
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
            // Under the engine this is the next frame.
            await Task.Yield();
        }
    }
}
