using System.Diagnostics;
using Quorvel.Engine;

namespace Quorvel.Bench;

/// <summary>Measures ten canvases of fifty rows, each with a button, three pictures and a number: more than on any screen of the game.</summary>
sealed class ScreenFigures : IDisposable
{
    const int Rounds = 2000;

    readonly HeadlessHost game = HeadlessHost.Start(new() { Assets = Path.Combine(AppContext.BaseDirectory, "assets"), ScreenSize = (1080, 1920) });
    readonly List<SceneObject> screens = [];
    readonly List<Text> numbers = [];
    readonly DrawList shown = new();

    ScreenFigures()
    {
        for (int i = 0; i < 10; i++)
        {
            var screen = Box.Make("Screen", null);
            screen.Owner.Add<Canvas>();
            screen.Owner.Add<CanvasScaler>();
            screen.Owner.Add<UiRaycaster>();
            screens.Add(screen.Owner);
            for (int row = 0; row < 50; row++) AddRow(screen, row);
        }
        screens[0].FindAll(numbers);
        game.Frame();
    }

    static void AddRow(RectTransform screen, int row)
    {
        var line = Box.Make("Row", screen, y: (row * 30) - 700, width: 900, height: 30);
        line.Owner.Add<HorizontalGroup>();
        for (int i = 0; i < 4; i++) Box.Make("Picture", line, width: 100, height: 20).Owner.Add<Image>();
        line.GetChild(0).Owner.Add<Button>();
        var number = Box.Make("Number", line, width: 200, height: 20).Owner.Add<Text>();
        (number.Content, number.Size) = ("12345", 20);
    }

    public void Dispose() => game.Dispose();

    public static void Measure()
    {
        using var screens = new ScreenFigures();
        int n = 0;
        Print("still", screens.Draw);
        Print("counters", () =>
        {
            n++;
            foreach (var t in screens.numbers) t.SetFormatted("{0}/{1}", n, 10_000);
            Layout.RebuildAll();
            screens.Draw();
        });
        Print("toggle", () => screens.screens[0].SetActive(n++ % 2 == 0));
    }

    void Draw()
    {
        shown.Clear();
        Drawing.Collect(shown);
    }

    /// <summary>Prints the microseconds and bytes of one round, after a warm-up.</summary>
    static void Print(string name, Action round)
    {
        for (int i = 0; i < Rounds; i++) round();
        long before = GC.GetAllocatedBytesForCurrentThread();
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < Rounds; i++) round();
        Console.WriteLine($"screens.{name}: {clock.Elapsed.TotalMicroseconds / Rounds:F0}");
        Console.WriteLine($"screens.{name}.alloc: {(GC.GetAllocatedBytesForCurrentThread() - before) / Rounds}");
    }
}
