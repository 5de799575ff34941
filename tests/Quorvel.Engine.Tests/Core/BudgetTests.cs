using System.Collections;
using System.Diagnostics;

namespace Quorvel.Engine.Tests;

public sealed class BudgetTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start(new() { Assets = Path.Combine(AppContext.BaseDirectory, "stage") });

    public void Dispose() => game.Dispose();

    sealed class Busy : Component
    {
        float turn;

        protected internal override void OnEnabled() => StartRoutine(Wait());
        protected internal override void OnUpdate(float dt) => Transform.LocalEuler = new(0, 0, turn += dt * 90);
        protected internal override void OnLateUpdate(float dt) => _ = Transform.Position;

        static IEnumerator Wait()
        {
            var pause = Engine.Wait.Seconds(0.1f);
            while (true) yield return pause;
        }
    }

    sealed class Service : ITickable, ILateTickable
    {
        public void Tick() { }
        public void LateTick() { }
    }

    /// <summary>About the size of the main menu: 60 panels with 20 elements each, a tenth of them moving.</summary>
    static SceneObject[] Menu()
    {
        var canvas = CodeScenes.Object<Canvas>("canvas", asRect: true);
        for (int i = 0; i < 60; i++)
        {
            var panel = CodeScenes.Object<Image>("panel", asRect: true);
            panel.Transform.SetParent(canvas.Transform, false);
            for (int k = 0; k < 20; k++)
            {
                var thing = CodeScenes.Object<Text>("thing", t => t.Content = "12 / 40", asRect: true);
                if (k % 10 == 0) thing.Add<Busy>();
                thing.Transform.SetParent(panel.Transform, false);
            }
        }
        return [CodeScenes.Context("Menu", [], b => b.Bind<Service>().ToInterfaces()), canvas];
    }

    [Fact]
    public void A_menu_frame_allocates_nothing_and_takes_under_a_millisecond()
    {
        Scenes.Source = new CodeScenes { ["Menu"] = Menu };
        Scenes.Load("Menu", SceneLoadMode.Single);
        for (int i = 0; i < 200; i++) game.Frame();
        Assert.Silent(game.Errors);

        // Other processes may take CPU time, so the fastest of ten runs counts.
        var fastest = TimeSpan.MaxValue;
        for (int run = 0; run < 10; run++)
        {
            Assert.Equal(0, Memory.TakenBy(() =>
            {
                long start = Stopwatch.GetTimestamp();
                for (int i = 0; i < 100; i++) game.Frame();
                fastest = TimeSpan.FromTicks(Math.Min(fastest.Ticks, Stopwatch.GetElapsedTime(start).Ticks));
            }));
        }
        Assert.InRange(fastest.TotalMilliseconds, 0, 100);
    }
}
