using System.Collections;

namespace Quorvel.Engine.Tests;

public sealed class FrameTests : IDisposable
{
    static readonly List<string> seen = [];
    readonly HeadlessHost game = HeadlessHost.Start();

    public void Dispose() => game.Dispose();

    [UpdateOrder(-200)]
    sealed class Driver : Component
    {
        protected internal override void OnUpdate(float dt) => seen.Add("driver");
    }

    sealed class Witness : Component
    {
        internal bool IsChild;

        protected internal override void OnStart() => seen.Add($"{Name} starts");
        protected internal override void OnLateUpdate(float dt)
        {
            seen.Add($"{Name} late");
            if (IsChild) Destroy(this);
            else Make("of late update");
        }

        protected internal override void OnDestroyed() => seen.Add($"{Name} destroyed");

        protected internal override void OnUpdate(float dt)
        {
            seen.Add($"{Name} updated");
            if (IsChild) return;
            Make("of update");
            StartRoutine(Steps());
            Later().Forget();
        }

        IEnumerator Steps()
        {
            yield return Wait.Seconds(0);
            seen.Add("routine");
            yield return Wait.EndOfFrame;
            seen.Add("end of frame");
        }

        static async Task Later()
        {
            await MainThread.NextFrame();
            seen.Add("await");
        }

        static void Make(string name) => new SceneObject(name).Add<Witness>().IsChild = true;
    }

    sealed class Service : ITickable, ILateTickable
    {
        public void Tick() => seen.Add("tick");
        public void LateTick() => seen.Add("late tick");
    }

    [Fact]
    public void Frame_steps_run_in_a_fixed_order()
    {
        Scenes.Source = new CodeScenes { ["Main"] = () => [CodeScenes.Context("Main", [], b => b.Bind<Service>().ToInterfaces())] };
        Scenes.Load("Main", SceneLoadMode.Additive);
        game.Frame();
        var witness = new SceneObject("witness").Add<Witness>();
        new SceneObject("driver").Add<Driver>();
        seen.Clear();
        game.Frame();
        Assert.Equal(["witness starts", "tick", "driver", "witness updated", "routine", "of update starts",
            "witness late", "of update late", "late tick", "of update destroyed", "end of frame"], seen);
        witness.Enabled = false;
        seen.Clear();
        game.Frame();
        Assert.Equal(["await", "of late update starts", "tick", "driver", "of late update updated", "of late update late", "late tick", "of late update destroyed"], seen);
    }
}
