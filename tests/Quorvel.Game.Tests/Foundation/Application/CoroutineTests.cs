using System.Collections;
using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.Tests.Application;

public sealed class CoroutineTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly CoroutineService service = new SceneObject("Coroutines").Add<CoroutineService>();
    readonly List<string> log = [];

    public void Dispose() => game.Dispose();

    IEnumerator Load(string name, int frames)
    {
        log.Add(name);
        for (var i = 0; i < frames; i++)
            yield return null;
        log.Add($"{name} done");
    }

    IEnumerator Fail()
    {
        yield return null;
        throw new InvalidOperationException("broken");
    }

    [Fact]
    public void RunInParallel_ends_with_the_slowest_routine_even_if_others_fail_or_stop()
    {
        var stopped = Load("stopped", 100);
        var all = CoroutineHelper.RunInParallel(service, [Load("slow", 3), Fail(), Load("quick", 0), stopped]);
        Assert.Equal(["slow", "quick", "quick done", "stopped"], log);

        var loading = service.StartCoroutine(all);
        game.Frame();
        service.StopCoroutine(stopped);
        game.Frame();
        Assert.True(loading.IsRunning);

        game.Frame();
        Assert.False(loading.IsRunning);
        Assert.Equal("slow done", log[^1]);
        Assert.Single(game.Errors);
    }

    [Fact]
    public void Stopping_coroutines_after_disposal_is_harmless()
    {
        var work = Load("work", 5);
        var routine = service.StartCoroutine(work);

        service.Dispose();
        service.Dispose();
        service.StopCoroutine(routine);
        service.StopCoroutine(work);
        service.StopAllCoroutines();

        Assert.False(routine.IsRunning);
        Assert.Silent(game.Errors);
    }
}
