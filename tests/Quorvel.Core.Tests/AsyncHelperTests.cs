using System.Collections.Concurrent;

namespace Quorvel.Core.Tests;

public class AsyncHelperTests
{
    [Theory]
    [InlineData(300, 300, 0)]
    [InlineData(301, 300, 1)]
    [InlineData(5, 1, 2)]
    [InlineData(2, 0, 2)]
    public void ForEach_yields_after_each_batch_and_continues_on_the_same_thread(int length, int batchSize, int pauses)
    {
        var main = new MainThread();
        SynchronizationContext.SetSynchronizationContext(main);
        var threads = new List<int>();

        var walk = AsyncHelper.ForEach<int>(Enumerable.Range(0, length), batchSize, _ => threads.Add(Environment.CurrentManagedThreadId));
        for (var i = 0; i < pauses; i++)
        {
            Assert.False(walk.IsCompleted);
            main.RunNext();
        }

        Assert.True(walk.IsCompletedSuccessfully);
        Assert.Equal(Enumerable.Repeat(Environment.CurrentManagedThreadId, length), threads);
    }

    sealed class MainThread : SynchronizationContext
    {
        readonly BlockingCollection<Action> posted = [];

        public void RunNext() => posted.Take()();

        public override void Post(SendOrPostCallback callback, object? state) => posted.Add(() => callback(state));
    }
}
