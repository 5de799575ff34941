using System.Diagnostics;
using Quorvel.Application;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.Bench;

/// <summary>The castle in a real window, with twenty heroes in their idle animation.</summary>
sealed class CastleFigures
{
    const int Heroes = 20;
    const int WarmUp = 150;
    const int Frames = 300;
    const double LongestStart = 120;

    readonly WindowHost host = new();

    public static void Measure()
    {
        Diagnostics.Output = static (kind, text, trace) =>
        {
            if (kind != LogKind.Log) Diagnostics.ToConsole(kind, text, trace);
        };
        var data = Directory.CreateTempSubdirectory("quorvel-bench-").FullName;
        var castle = new CastleFigures();
        GameLoop.Start(castle.host, new()
        {
            Assets = Path.Combine(EngineFigures.Root(), "assets"),
            DataPath = data,
            ScreenSize = (720, 1280),
            Assemblies = [typeof(GameMarker).Assembly],
        });
        castle.Enter();
        castle.Play(WarmUp);
        castle.MeasureFrames();
        GameLoop.Shutdown();
        Directory.Delete(data, recursive: true);
    }

    void Enter()
    {
        // A new player begins in a battle, which cannot be left before it is loaded.
        PlayUntil(() => Scenes.FindActive("BattleHudPanel") != null);
        GoTo(GameStateEvents.EnterMainMenuState);
        PlayUntil(() => Scenes.Active.Name == "MainMenuContextScene");
        Play(WarmUp);
        GoTo(MainMenuStateEvents.SwitchToCastleTabStateEvent);
        PlayUntil(() => Components.First<CastlePresenter>() != null);
        // It covers the menu of a new player.
        Scenes.Active.Container!.Resolve<IUiService>().CloseUi(UiViews.Catalogue.PveMap);

        var load = AssetSystem.Load<SceneObject>("unit_archer_castle");
        PlayUntil(() => load.Result != null);
        for (var i = 0; i < Heroes; i++)
            load.Result!.Clone(Components.First<CastlePresenter>()!.Transform).Transform.LocalPosition = new((i % 5 * 1.8f) - 3.4f, -4 - (i / 5), 0);
    }

    void MeasureFrames()
    {
        var work = Environment.CpuUsage.TotalTime;
        var (milliseconds, bytes) = (new double[Frames], new long[Frames]);
        for (var i = 0; i < Frames; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            Play(1);
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        work = Environment.CpuUsage.TotalTime - work;
        Array.Sort(milliseconds);
        Array.Sort(bytes);
        Console.WriteLine($"castle.frame.p50: {milliseconds[Frames / 2]:F1}");
        Console.WriteLine($"castle.frame.p95: {milliseconds[Frames * 95 / 100]:F1}");
        // On all cores together. Unlike the other figures, this one hardly depends on what else the machine does.
        Console.WriteLine($"castle.frame.work: {work.TotalMilliseconds / Frames:F1}");
        // The median: new monsters and shots allocate, but most frames have none.
        Console.WriteLine($"castle.frame.alloc: {bytes[Frames / 2]}");
    }

    static void GoTo(IStateChartEvent place) =>
        Scenes.Active.Container!.Resolve<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(place));

    void PlayUntil(Func<bool> condition)
    {
        var start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > LongestStart)
                throw new TimeoutException("The castle did not load in time.");
            Play(1);
        }
    }

    void Play(int frames)
    {
        for (; frames > 0; frames--)
        {
            GameLoop.Step(1 / 30f);
            host.EndFrame(1000);
        }
    }
}
