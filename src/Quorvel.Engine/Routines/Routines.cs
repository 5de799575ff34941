using System.Collections;

namespace Quorvel.Engine;

/// <summary>A method that runs in steps over several frames. It ends when its component's object is deactivated.</summary>
public sealed class Routine
{
    internal readonly Component Owner;

    /// <summary>The enumerators that wait for the current one to end.</summary>
    internal readonly Stack<IEnumerator> Outer = new(0);
    internal IEnumerator Steps;

    internal object? WaitsFor;
    internal double Due;
    internal int NotBeforeFrame;
    internal int CountedFrame, StepsThisFrame;
    internal bool IsStepping, IsStopped, IsComplete;
    internal List<Routine>? Waiting;
    internal Routine? NextOfOwner;
    internal int Place;
    TaskCompletionSource? ended;

    internal Routine(Component owner, IEnumerator steps) => (Owner, Steps, First) = (owner, steps, steps);

    /// <summary>The enumerator with which the routine was started.</summary>
    internal IEnumerator First { get; }

    public bool IsRunning { get; internal set; } = true;

    /// <summary>The exception that ended the routine.</summary>
    public Exception? Error { get; internal set; }

    /// <summary>Completes when the routine has ended, even with an exception. If the routine is stopped, the task is cancelled.</summary>
    public Task AsTask()
    {
        if (ended == null)
        {
            ended = new(TaskCreationOptions.RunContinuationsAsynchronously);
            if (!IsRunning) TellTask();
        }
        return ended.Task;
    }

    internal void TellTask()
    {
        if (IsComplete || Error != null) ended?.SetResult();
        else ended?.SetCanceled();
    }
}

/// <summary>Runs all routines. A step of a routine goes from one yield to the next.</summary>
static class Routines
{
    /// <summary>A routine that never really waits would otherwise block the frame forever.</summary>
    const int MostStepsInAFrame = 10_000;

    /// <summary>Values of <see cref="Routine.WaitsFor"/> for waits that have no object.</summary>
    static readonly object nextFrame = new(), time = new();

    // Oldest first; null where a routine has ended.
    static readonly List<Routine?> running = [];
    static int gaps, atEndOfFrame;

    internal static int Count => running.Count - gaps;

    [OnEngineStart]
    internal static void Reset()
    {
        running.Clear();
        gaps = atEndOfFrame = 0;
    }

    internal static Routine Start(Component owner, IEnumerator steps)
    {
        MainThread.Check();
        owner.ThrowIfDestroyed();
        var r = new Routine(owner, steps);
        if (!owner.Owner.ActiveInHierarchy)
        {
            Diagnostics.Error($"{owner.Owner.Path}: routines cannot run on inactive objects.", owner);
            r.IsRunning = false;
            return r;
        }
        r.NextOfOwner = owner.routines;
        owner.routines = r;
        r.Place = running.Count;
        running.Add(r);
        Advance(r);
        return r;
    }

    internal static void Stop(Routine? r)
    {
        if (r is not { IsRunning: true }) return;
        r.IsStopped = true;
        // Inside one of its own steps, it finishes that first.
        if (!r.IsStepping) End(r, null);
    }

    internal static void Stop(Component owner, IEnumerator steps)
    {
        for (var r = owner.routines; r != null; r = r.NextOfOwner)
            if (r.First == steps)
            {
                Stop(r);
                return;
            }
    }

    internal static void StopAll(Component owner)
    {
        if (owner.routines == null) return;
        // All are marked first, so that none resumes because the one it waits for has been stopped.
        for (var r = owner.routines; r != null; r = r.NextOfOwner) r.IsStopped = true;
        for (var r = owner.routines; r != null;)
        {
            var next = r.NextOfOwner;
            Stop(r);
            r = next;
        }
    }

    /// <summary>Advances all routines whose wait is over.</summary>
    internal static void Step()
    {
        if (gaps > 0) CloseGaps();
        int count = running.Count, frame = Time.Frame;
        double now = Time.Now;
        for (int i = 0; i < count; i++)
            if (running[i] is { IsStepping: false } r && IsDue(r, frame, now)) Advance(r);
    }

    static bool IsDue(Routine r, int frame, double now)
    {
        var what = r.WaitsFor;
        if (what == nextFrame) return frame >= r.NotBeforeFrame;
        if (what == time) return now >= r.Due;
        if (what is Routine || what == Wait.EndOfFrame) return false;
        try { return !KeepsWaiting(what!); }
        catch (Exception e)
        {
            End(r, e);
            return false;
        }
    }

    /// <summary>Failed operations count as done; checking the result is up to the routine.</summary>
    static bool KeepsWaiting(object what) => what switch
    {
        IWaitable w => w.KeepWaiting,
        AsyncOp op => !op.IsDone,
        Task task => !task.IsCompleted,
        _ => false
    };

    /// <summary>Advances the routines that waited until the frame was drawn.</summary>
    internal static void EndOfFrame()
    {
        if (atEndOfFrame == 0) return;
        int count = running.Count, frame = Time.Frame;
        for (int i = 0; i < count; i++)
            if (running[i] is { IsStepping: false } r && r.WaitsFor == Wait.EndOfFrame && frame >= r.NotBeforeFrame) Advance(r);
    }

    /// <summary>Runs a routine until it has to wait.</summary>
    static void Advance(Routine r)
    {
        if (r.CountedFrame != Time.Frame) (r.CountedFrame, r.StepsThisFrame) = (Time.Frame, 0);
        if (r.WaitsFor == Wait.EndOfFrame) atEndOfFrame--;
        r.WaitsFor = null;
        r.IsStepping = true;
        Exception? error = null;
        try
        {
            while (!r.IsStopped)
            {
                if (++r.StepsThisFrame > MostStepsInAFrame)
                    throw new InvalidOperationException($"The routine took {MostStepsInAFrame} steps in one frame without waiting.");
                if (r.Steps.MoveNext())
                {
                    if (!r.IsStopped && Waits(r, r.Steps.Current)) break;
                }
                else if (r.Outer.TryPop(out var outer)) r.Steps = outer;
                else r.IsComplete = r.IsStopped = true;
            }
        }
        catch (Exception e) { error = e; }
        r.IsStepping = false;
        if (r.IsStopped || error != null) End(r, error);
    }

    /// <summary>Returns false if the routine can continue at once.</summary>
    static bool Waits(Routine r, object? yielded)
    {
        switch (yielded)
        {
            case IEnumerator inner:
                r.Outer.Push(r.Steps);
                r.Steps = inner;
                return false;
            case Routine other:
                if (!other.IsRunning) return false;
                (other.Waiting ??= []).Add(r);
                r.WaitsFor = other;
                return true;
            case Wait.SecondsWait wait:
                r.Due = Time.Now + wait.Seconds;
                r.WaitsFor = time;
                return true;
            case IWaitable or AsyncOp or Task:
                if (!KeepsWaiting(yielded)) return false;
                r.WaitsFor = yielded;
                return true;
        }
        if (yielded != null && yielded != Wait.EndOfFrame)
            throw new InvalidOperationException($"Routines cannot wait for a {yielded.GetType().Name}.");
        if (yielded != null) atEndOfFrame++;
        r.WaitsFor = yielded ?? nextFrame;
        // At the end of a frame, waiting for the end means that of the next one.
        r.NotBeforeFrame = yielded == null || GameLoop.IsAtEndOfFrame ? Time.Frame + 1 : Time.Frame;
        return true;
    }

    static void End(Routine r, Exception? error)
    {
        r.IsRunning = false;
        r.IsStopped = true;
        running[r.Place] = null;
        gaps++;
        if (r.WaitsFor == Wait.EndOfFrame) atEndOfFrame--;
        else if (r.WaitsFor is Routine other) other.Waiting?.Remove(r);
        r.WaitsFor = null;
        Unlink(r);

        if (error != null)
        {
            r.Error = error;
            Diagnostics.Exception(error, r.Owner);
        }
        for (var steps = r.Steps; steps != null; r.Outer.TryPop(out steps))
            try { (steps as IDisposable)?.Dispose(); }
            catch (Exception e) { Diagnostics.Exception(e, r.Owner); }

        r.TellTask();
        if (r.Waiting is not { } waiting) return;
        r.Waiting = null;
        foreach (var w in waiting)
            if (!w.IsStopped && w.Owner.Owner.ActiveInHierarchy) Advance(w);
    }

    static void Unlink(Routine r)
    {
        if (r.Owner.routines == r)
        {
            r.Owner.routines = r.NextOfOwner;
            return;
        }
        var before = r.Owner.routines;
        while (before!.NextOfOwner != r) before = before.NextOfOwner;
        before.NextOfOwner = r.NextOfOwner;
    }

    static void CloseGaps()
    {
        int to = 0;
        for (int i = 0; i < running.Count; i++)
            if (running[i] is { } r)
            {
                r.Place = to;
                running[to++] = r;
            }
        running.RemoveRange(to, running.Count - to);
        gaps = 0;
    }
}
