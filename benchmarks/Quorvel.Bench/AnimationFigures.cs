using System.Diagnostics;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Bench;

/// <summary>
/// An endless shower of coins: 300 at a time spin, burst out and fly to a moving counter, then return to the pool to be reused. Measures whole
/// frames, with everything the engine does for 300 objects.
/// </summary>
sealed class AnimationFigures : IDisposable
{
    const int Items = 300;
    const int Frames = 3000;
    const string Coin = "Coin";
    static readonly TargetId counter = new(1, 1);

    readonly HeadlessHost game = HeadlessHost.Start(new()
    {
        Assets = Path.Combine(AppContext.BaseDirectory, "assets"), Assemblies = [typeof(GameMarker).Assembly]
    });
    readonly TargetItem target;
    readonly Transform parent = new SceneObject("Coins").Transform;
    readonly Action<AbstractItemAnimationContainer, int> onFinish;
    int flying;

    AnimationFigures()
    {
        StandaloneItemAnimation.Register();
        target = new SceneObject("Counter").Add<TargetItem>();
        target.TargetId = counter;
        onFinish = (_, _) => flying--;
    }

    void Frame()
    {
        for (; flying < Items; flying++)
        {
            var coin = ItemAnimationObjectPool.Instance.Get(Coin, parent)!;
            coin.TargetId = counter;
            coin.OnFinishFn = onFinish;
            coin.Play();
        }
        target.Transform.Position += new Vector3(0.01f, 0, 0);
        game.Frame(1 / 60f);
    }

    public void Dispose() => game.Dispose();

    public static void Measure()
    {
        using var coins = new AnimationFigures();
        for (int i = 0; i < Frames; i++) coins.Frame();
        double[] times = new double[Frames];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            coins.Frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(times);
        Console.WriteLine($"animation.300: {times[Frames / 2]:F3}");
        Console.WriteLine($"animation.alloc: {allocated / Frames}");
    }
}
