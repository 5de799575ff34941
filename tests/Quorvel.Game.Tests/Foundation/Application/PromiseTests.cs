using System.Collections;
using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.Tests.Application;

public sealed class PromiseTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly CoroutineService service = new SceneObject("Coroutines").Add<CoroutineService>();
    readonly List<string> log = [];

    public PromiseTests() => game.Frame();

    public void Dispose() => game.Dispose();

    sealed class Signal : PromiseCustomYieldInstruction
    {
        public bool IsGiven { get; set; }
        public override bool IsDone => IsGiven;
    }

    /// <summary>Yields the steps one after the other.</summary>
    IEnumerator Do(string name, params object?[] steps)
    {
        log.Add(name);
        try
        {
            foreach (var step in steps)
                yield return step;
            log.Add($"{name} done");
        }
        finally
        {
            log.Add($"{name} left");
        }
    }

    static IEnumerator Fail(int frames)
    {
        for (; frames > 0; frames--)
            yield return null;
        throw new InvalidOperationException("broken");
    }

    int CountFrames(PromiseEnumerator promise)
    {
        var frames = 0;
        for (; !promise.IsMarkedAsFinished; frames++)
        {
            Assert.True(frames < 100);
            game.Frame();
        }

        return frames;
    }

    [Fact]
    public void Nested_routines_start_at_once_and_finish_within_a_frame()
    {
        IEnumerator Chain() => Do("a", Do("b", Do("c", Do("d"))));

        var quick = service.StartCoroutineWithDirectChainPromise(Chain(), 2);
        Assert.Equal("a, b, c, d, d done, d left, c done, c left, b done, b left", string.Join(", ", log));
        Assert.Equal(1, CountFrames(quick));

        log.Clear();
        var steady = service.StartCoroutineWithPromise(Chain());
        Assert.Equal("d left", log[^1]);
        Assert.Equal(1, CountFrames(steady));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Promise_waits_for_engine_instructions_exactly_once()
    {
        var isOpen = false;
        var task = new TaskCompletionSource();
        var promise = service.StartCoroutineWithPromise(Do("outer", Do("inner", Wait.Until(() => isOpen), task.Task, Wait.Seconds(0.33f)), 5));

        game.Step(0.1f);
        isOpen = true;
        game.Step(0.1f);
        Assert.DoesNotContain("inner done", log);

        task.SetResult();
        Assert.InRange(CountFrames(promise), 10, 15);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Custom_instructions_are_reported_when_done_even_to_late_callbacks()
    {
        var signal = new Signal();
        var promise = service.StartCoroutineWithPromise(Do("work", signal, signal, null));
        game.Step(0.1f);
        promise.OnCustom<Signal>(_ => log.Add("early"));
        Assert.Equal(["work"], log);

        signal.IsGiven = true;
        CountFrames(promise);
        promise.OnSuccess(() => log.Add("success"));
        Assert.Equal(["work", "early", "work done", "work left", "success"], log);

        promise = service.StartCoroutineWithPromise(Do("more work", signal));
        CountFrames(promise);
        promise.OnCustom<Signal>(_ => log.Add("late"));
        Assert.Equal("late", log[^1]);
    }

    [Fact]
    public void Callbacks_may_register_further_ones()
    {
        var promise = service.StartCoroutineWithPromise(Do("work", null, new Signal { IsGiven = true }));
        promise.OnCustom<Signal>(_ => promise.OnCustom<Signal>(_ => { }));
        promise.OnSuccess(() => promise.OnSuccess(() => log.Add("second")));
        promise.OnSuccess(() => log.Add("first"));
        CountFrames(promise);
        Assert.Equal(["first", "second"], log.TakeLast(2));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Failure_is_passed_to_callbacks_or_else_logged()
    {
        var heard = service.StartCoroutineWithPromise(Do("outer", Fail(1)));
        heard.OnFailure(failure => log.Add(failure.Error));
        game.Step(0.1f);
        Assert.Equal(["outer", "broken", "outer left"], log);
        Assert.Silent(game.Errors);

        var unheard = service.StartCoroutineWithPromise(Fail(1));
        var waiting = service.StartCoroutineWithPromise(Do("waiting", unheard));
        CountFrames(waiting);
        Assert.True(unheard.IsMarkedAsFinished);
        Assert.Single(game.Errors);

        var refused = service.StartCoroutineWithPromise(Do("refused", new PromiseFailureYieldInstruction("no")));
        refused.OnFailure(failure => log.Add(failure.Error));
        Assert.Equal("no", log[^1]);
    }

    [Fact]
    public void Endless_polling_fails_and_stopped_promises_never_finish()
    {
        var signal = new Signal { IsGiven = true };
        IEnumerator Poll()
        {
            while (true)
                yield return signal;
        }

        var polling = service.StartCoroutineWithPromise(Do("outer", Poll()));
        game.Frame();
        string? error = null;
        polling.OnFailure(failure => error = failure.Error);
        Assert.Contains("without waiting", error);

        var work = service.StartCoroutineWithPromise(Do("work", service.StartCoroutineWithPromise(Do("stopped", new Signal()))));
        service.StopAllCoroutines();
        Assert.Equal(["work left", "stopped left"], log.TakeLast(2).Order(StringComparer.Ordinal).Reverse());
        Assert.False(work.IsMarkedAsFinished || work.MoveNext());
    }
}
