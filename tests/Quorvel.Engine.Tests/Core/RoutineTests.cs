using System.Collections;

namespace Quorvel.Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    sealed class Runner : Component
    {
        internal Action? Updated;
        protected internal override void OnUpdate(float dt) => Updated?.Invoke();
    }

    const float Second = 0.25f;
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly List<string> seen = [];
    readonly Runner runner = new SceneObject("runner").Add<Runner>();

    public void Dispose() => game.Dispose();

    void Note(string what) => seen.Add($"{Time.Frame}{(GameLoop.IsAtEndOfFrame ? "e" : "")} {what}");

    void Frames(int count)
    {
        for (int i = 0; i < count; i++) game.Frame(Second);
    }

    /// <summary>A routine that records each of its steps and its end.</summary>
    IEnumerator Steps(string name, params Func<object?>[] waits)
    {
        for (int i = 0; i < waits.Length; i++)
        {
            Note($"{name}{i}");
            yield return waits[i]();
        }
        Note($"{name}.");
    }

    public static TheoryData<string, Func<RoutineTests, object?>, string> Waits => new()
    {
        // What the routine yields in the update of frame 1, and the frame in which it resumes ("e": at its end).
        { "nothing", t => null, "2" },
        { "scaled seconds", t => Wait.Seconds(2 * Second), "3" },
        { "no time", t => Wait.Seconds(0), "1" },
        { "the end of the frame", t => Wait.EndOfFrame, "1e" },
        { "a condition that holds", t => Wait.Until(() => true), "1" },
        { "a condition", t => Wait.While(() => Time.Frame < 3), "3" },
        { "an inner routine that ends at once", t => t.Steps("i"), "1" },
        { "an inner routine", t => t.Steps("i", () => null, () => Wait.EndOfFrame), "2e" },
        { "a routine", t => t.runner.StartRoutine(t.Steps("i", () => null)), "2" },
        { "a routine that has ended", t => t.runner.StartRoutine(t.Steps("i")), "1" },
        { "a finished operation", t => Finished(), "1" },
        { "a task", t => MainThread.Delay(2 * Second), "3" },
        { "a finished task", t => Task.CompletedTask, "1" }
    };

    static AsyncOp Finished()
    {
        var op = new AsyncOp();
        op.Finish();
        return op;
    }

    [Theory]
    [MemberData(nameof(Waits))]
    public void The_yielded_value_decides_when_a_routine_resumes(string what, Func<RoutineTests, object?> wait, string frame)
    {
        runner.Updated = () =>
        {
            runner.Updated = null;
            runner.StartRoutine(Steps("r", () => wait(this)));
            Note("started");
        };
        Frames(5);
        Assert.Equal("1 r0", seen[0]);
        Assert.True(seen.IndexOf("1 started") > 0, what);
        Assert.Equal($"{frame} r.", seen.Single(s => s.EndsWith("r.")));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void An_assertion_that_fails_within_a_frame_fails_the_test() =>
        Assert.Throws<InvalidOperationException>(() => game.Do(() => throw new InvalidOperationException()));

    [Fact]
    public void Routines_can_share_a_wait_and_EndOfFrame_resumes_once_per_frame()
    {
        var wait = Wait.Seconds(2 * Second);
        runner.StartRoutine(Steps("a", () => wait, () => wait));
        Frames(1);
        runner.StartRoutine(Steps("b", () => wait, () => Wait.EndOfFrame, () => Wait.EndOfFrame, () => null));
        Frames(5);
        Assert.Equal(["0 a0", "1 b0", "2 a1", "3 b1", "3e b2", "4 a.", "4e b3", "5 b."], seen);
    }

    [Fact]
    public void Stopping_a_routine_unwinds_it_inside_out_resumes_waiting_routines_and_cancels_its_tasks()
    {
        IEnumerator Tidy(string name, IEnumerator? inner = null)
        {
            try
            {
                while (true) yield return inner;
            }
            finally { Note($"{name} tidied"); }
        }

        var outer = runner.StartRoutine(Tidy("outer", Tidy("inner")));
        var other = new SceneObject("other").Add<Runner>();
        other.StartRoutine(Steps("w", () => outer));
        var task = outer.AsTask();
        Frames(1);
        runner.StopRoutine(outer);
        runner.StopRoutine(outer);
        runner.StopRoutine((Routine?)null);
        runner.StopRoutine(Tidy("unknown"));
        Assert.Equal(["0 w0", "1 inner tidied", "1 outer tidied", "1 w."], seen);
        Assert.Equal((true, true), (task.IsCanceled, outer.AsTask().IsCanceled));
    }

    [Fact]
    public void A_routine_that_stops_all_routines_finishes_its_current_step()
    {
        runner.StartRoutine(Steps("other", () => null));
        runner.StartRoutine(Steps("self", () => null, () =>
        {
            runner.StopAllRoutines();
            Note("step done");
            return null;
        }));
        runner.StartRoutine(Steps("last", () => null, () => null));
        Frames(3);
        Assert.Equal(["0 other0", "0 self0", "0 last0", "1 other.", "1 self1", "1 step done"], seen);
        Assert.Equal(0, Routines.Count);
    }

    [Fact]
    public void Routines_stop_when_their_object_is_deactivated_but_not_when_their_component_is_disabled()
    {
        var inner = runner.StartRoutine(Steps("inner", () => null, () => null));
        runner.StartRoutine(Steps("outer", () => inner));
        runner.Enabled = false;
        Frames(1);
        runner.Owner.SetActive(false);
        var late = runner.StartRoutine(Steps("late", () => null));
        runner.Owner.SetActive(true);
        Frames(2);
        Assert.Equal(["0 inner0", "0 outer0", "1 inner1"], seen);
        Assert.False(late.IsRunning);
        Assert.Contains("inactive", Assert.Single(game.Errors));
    }

    [Fact]
    public void A_routine_that_is_stopped_by_a_destruction_can_destroy_a_parent_of_its_object()
    {
        var view = new SceneObject("view");
        runner.Transform.SetParent(view.Transform);
        runner.StartRoutine(Tidy());
        EngineObject.DestroyNow(runner.Owner);
        Assert.Equal((false, true), (runner.IsAlive(), view.IsAlive()));
        Frames(1);
        Assert.False(view.IsAlive());

        IEnumerator Tidy()
        {
            try { yield return null; }
            finally { EngineObject.DestroyNow(view); }
        }
    }

    [Fact]
    public void An_exception_ends_only_its_routine_and_the_enclosing_ones()
    {
        var bad = runner.StartRoutine(Steps("outer", () => Steps("inner", () => null, () => throw new InvalidDataException("my fault"))));
        runner.StartRoutine(Steps("w", () => bad));
        var endless = runner.StartRoutine(Steps("endless", () => Endless()));
        Frames(1);
        Assert.Equal(["0 outer0", "0 inner0", "0 w0", "0 endless0", "1 inner1", "1 w."], seen);
        Assert.IsType<InvalidDataException>(bad.Error);
        Assert.Equal(2, game.Errors.Count);
        Assert.Contains("10000 steps", endless.Error!.Message);

        static IEnumerator Endless()
        {
            while (true) yield return Wait.Seconds(-1) is null ? null : Task.CompletedTask;
        }
    }

    [Fact]
    public void Awaits_resume_in_order_at_the_start_of_the_next_frame()
    {
        runner.Updated = () => Note("update");
        var ready = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);

        async Task Work(string name, Task first)
        {
            await first;
            Note(name);
            await MainThread.NextFrame();
            Note($"{name} again");
            throw new InvalidDataException(name);
        }

        Work("slow", MainThread.Delay(2 * Second)).Forget();
        Work("a", ready.Task).Forget();
        Work("b", ready.Task).Forget();
        Work("thread", Task.Run(() => { })).Forget();
        SpinWait.SpinUntil(() => MainThread.QueueLength > 0);
        ready.SetResult();
        Time.Scale = 0;
        Frames(4);
        Assert.Equal(["1 thread", "1 a", "1 b", "1 update", "2 thread again", "2 a again", "2 b again", "2 slow", "2 update", "3 slow again", "3 update", "4 update"], seen);
        Assert.Equal(4, game.Errors.Count);

        var elsewhere = Task.Run(() => Time.Frame);
        SpinWait.SpinUntil(() => elsewhere.IsCompleted);
        Assert.IsType<InvalidOperationException>(elsewhere.Exception!.InnerException);
    }
}
