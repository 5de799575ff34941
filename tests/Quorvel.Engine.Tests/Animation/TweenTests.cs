using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly List<string> told = [];

    public void Dispose() => game.Dispose();

    Tween<float> Count(float seconds) =>
        Tween.Value(0f, 10f, seconds, v => told.Add($"{v:0.#}")).Ease(EaseKind.Linear).OnComplete(() => told.Add("complete")).OnKill(() => told.Add("killed"));

    string Frames(params float[] seconds)
    {
        told.Clear();
        foreach (float s in seconds) game.Frame(s);
        return string.Join(' ', told);
    }

    [Fact]
    public void A_tween_starts_in_the_next_frame_and_stops_exactly_at_its_end()
    {
        Count(1).Delay(0.5f);
        // It was created before the first frame, which already counts.
        Assert.Equal("", Frames(0.25f));
        Assert.Equal("0 5 10 complete", Frames(0.25f, 0.5f, 5, 1));

        // Here, 300 + (0.1 - 300) would be slightly more than 0.1.
        float value = 0;
        Tween.Value(300, 0.1f, 1, v => value = v).Ease(EaseKind.InBack);
        Frames(0.5f, 0.5f);
        Assert.Equal(0.1f, value);
    }

    [Fact]
    public void Loops_start_over_or_alternate_their_direction()
    {
        Count(1).Delay(0.5f).Loops(2);
        Assert.Equal("5 10 0 5 10 complete", Frames(1, 1, 0.5f));
        Count(1).Loops(-1, yoyo: true);
        Assert.Equal("5 10 5 0 5", Frames(0.5f, 1, 1));
    }

    [Fact]
    public void Tweens_can_be_completed_or_killed_and_end_with_their_target()
    {
        var o = new SceneObject("coin");
        var first = Count(1).On(o);
        var second = o.Transform.TweenLocalMove(new(4, 0, 0), 1).From(new(2, 0, 0)).OnKill(() => told.Add("stopped"));
        Assert.Equal(2, o.Transform.LocalPosition.X);
        first.Complete();
        first.Kill();
        Assert.Equal(["10", "complete"], told);
        Tween.Kill(o.Transform, complete: true);
        Assert.Equal((4, false), (o.Transform.LocalPosition.X, second.IsActive));

        var third = Count(1).On(o);
        EngineObject.DestroyNow(o);
        Assert.Equal("killed", Frames(0.1f, 0.1f));
        Assert.False(third.IsActive);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Killing_the_tweens_of_a_target_spares_those_that_their_callbacks_start()
    {
        int starts = 0;
        Blink();
        Tween.Kill(this, complete: true);
        Assert.Equal(2, starts);

        void Blink()
        {
            if (++starts < 5) Count(1).On(this).OnComplete(Blink);
        }
    }

    [Fact]
    public void A_tween_that_is_killed_never_completes()
    {
        Tween<float> failing = Tween.Value(0f, 10f, 1, _ => throw new InvalidDataException("my fault")), updating = Count(1), completed = Count(1);
        failing.OnComplete(() => told.Add("complete")).OnKill(() => told.Add("failed")).Complete();
        updating.OnUpdate(() => updating.Kill()).Complete();
        completed.OnUpdate(completed.Complete).Complete();
        Assert.Equal(["failed", "10", "killed", "10", "complete"], told);
        Assert.Contains("my fault", Assert.Single(game.Errors));
    }

    [Fact]
    public void The_parts_of_a_sequence_do_not_complete_after_their_target_or_the_sequence_has_gone()
    {
        var o = new SceneObject("coin");
        var sequence = new Sequence().Append(Count(1).On(o)).Append(Count(1));
        sequence.Call(() => sequence.Kill()).Call(() => told.Add("late"));
        EngineObject.DestroyNow(o);
        Assert.Equal("killed 0 10 complete", Frames(1, 1, 1));
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_order_in_every_loop()
    {
        void Say(string text) => told.Add(text);
        float a = 0, b = 0;
        new Sequence().Call(() => Say("start")).Append(Tween.To(() => a, v => a = v, 10, 1).Ease(EaseKind.Linear).OnComplete(() => Say("a")))
            .Join(Tween.To(() => b, v => b = v, 4, 0.5f).OnComplete(() => Say("b"))).Wait(1).Call(() => Say("end")).Loops(2).OnComplete(() => Say("over"));
        Assert.Equal("start b", Frames(0.75f));
        Assert.Equal((7.5f, 4), (a, b));
        Assert.Equal("a", Frames(1));
        // Nothing is skipped in a long frame.
        Assert.Equal("end start b", Frames(1));
        Assert.Equal((7.5f, 4), (a, b));
        Assert.Equal("a end over", Frames(5));
    }

    [Fact]
    public void A_sequence_within_a_sequence_reaches_its_end()
    {
        // The rounding error of 0.3 + 0.2 - 0.3 is visible in a large amount.
        long gold = 0;
        new Sequence().Wait(0.3f).Append(new Sequence().Append(Tween.Value(0, 1L << 40, 0.2f, v => gold = v).Ease(EaseKind.Linear)).Call(() => told.Add("end")));
        Assert.Equal("end", Frames(1, 1));
        Assert.Equal(1L << 40, gold);
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        var o = new SceneObject("many");
        for (int i = 0; i < 300; i++) o.Transform.TweenMove(Vector3.One, 1).Loops(-1, yoyo: true);
        new Sequence().Append(o.Transform.TweenScale(2, 1)).Loops(-1);
        game.Step(1);
        Assert.Equal(0, Memory.TakenBy(static () =>
        {
            for (int i = 0; i < 100; i++) AnimationSystem.Step(0.03f);
        }));
    }
}
