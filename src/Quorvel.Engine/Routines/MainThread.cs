using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Engine;

/// <summary>The thread on which the game runs, and ways to return to it.</summary>
/// <remarks>
/// An <c>await</c> in game code resumes here at the beginning of a frame, in the order in which the awaited tasks completed. Continuations that
/// become ready meanwhile wait for the next frame, so each await that really waits costs one.
/// </remarks>
public static class MainThread
{
    /// <summary>0: no engine is running, and any thread is allowed.</summary>
    static int id;
    static readonly Lock door = new();
    static List<(SendOrPostCallback Call, object? With)> queue = [], running = [];
    static readonly List<(double Due, TaskCompletionSource Then)> delays = [];
    static readonly Context context = new();
    static SynchronizationContext? before;

    public static bool IsCurrent => id == 0 || id == Environment.CurrentManagedThreadId;

    internal static void Check()
    {
        if (!IsCurrent) Throw();

        [DoesNotReturn]
        static void Throw() => throw new InvalidOperationException("The engine may only be used on the main thread.");
    }

    /// <summary>Runs an action at the beginning of the next frame. Can be called on any thread.</summary>
    public static void Post(Action action) => Post(static a => ((Action)a!)(), action);

    static void Post(SendOrPostCallback call, object? with)
    {
        lock (door) queue.Add((call, with));
    }

    public static Task NextFrame() => Delay(0);

    /// <summary>Waits in real time, even while the game's clock is stopped.</summary>
    public static Task Delay(double seconds)
    {
        Check();
        // Continuations go through the queue, and never run inside the call that completes a task.
        var then = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        double due = Time.RealNow + seconds;
        int at = delays.Count;
        while (at > 0 && delays[at - 1].Due > due) at--;
        delays.Insert(at, (due, then));
        return then.Task;
    }

    /// <summary>For tasks that nothing awaits: if they fail, the exception is logged.</summary>
    public static void Forget(this Task task) => _ = Watch(task);

    static async Task Watch(Task task)
    {
        try { await task; }
        catch (OperationCanceledException) { }
        catch (Exception e) { Diagnostics.Exception(e); }
    }

    internal static int QueueLength
    {
        get { lock (door) return queue.Count; }
    }

    internal static void Pump()
    {
        int due = 0;
        while (due < delays.Count && delays[due].Due <= Time.RealNow) delays[due++].Then.SetResult();
        if (due > 0) delays.RemoveRange(0, due);

        lock (door) (queue, running) = (running, queue);
        foreach (var (call, with) in running)
            try { call(with); }
            catch (Exception e) { Diagnostics.Exception(e); }
        running.Clear();
    }

    internal static void Begin()
    {
        id = Environment.CurrentManagedThreadId;
        before = SynchronizationContext.Current;
        TakeOver();
        queue.Clear();
        delays.Clear();
    }

    /// <summary>From now on, awaits on this thread resume through the queue.</summary>
    internal static void TakeOver() => SynchronizationContext.SetSynchronizationContext(context);

    internal static void End()
    {
        id = 0;
        SynchronizationContext.SetSynchronizationContext(before);
    }

    sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? with) => MainThread.Post(call, with);

        public override void Send(SendOrPostCallback call, object? with)
        {
            if (!IsCurrent) throw new NotSupportedException("Don't block on the main thread; use Post instead.");
            call(with);
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
