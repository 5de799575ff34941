using System.Diagnostics;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Bench;

/// <summary>Measures a list that scrolls across the whole screen in a real window. Its length must not matter.</summary>
sealed class ListFigures
{
    const int Frames = 300;
    const float RowHeight = 140, Speed = 35;

    readonly WindowHost host = new();
    readonly Stack<RectTransform> pool = new();
    readonly ScrollView scroll;
    readonly DynamicCulledListLayouter list;
    float way = Speed;

    sealed class Row(ListFigures owner) : IDynamicListElement
    {
        public RectTransform AcquireElement()
        {
            var row = owner.pool.TryPop(out var used) ? used : owner.MakeRow();
            row.Owner.SetActive(true);
            return row;
        }

        public void ReleaseElement(RectTransform element)
        {
            element.Owner.SetActive(false);
            owner.pool.Push(element);
        }

        public Vector2 GetSizeEstimate() => new(1000, RowHeight);
    }

    ListFigures()
    {
        GameLoop.Start(host, new() { Assets = Path.Combine(AppContext.BaseDirectory, "assets"), ScreenSize = (720, 1280), FirstScene = "" });
        var screen = Box.Make("Screen", null);
        screen.Owner.Add<Canvas>();
        screen.Owner.Add<CanvasScaler>();
        var content = Box.Make("Content", screen);
        scroll = screen.Owner.Add<ScrollView>();
        (scroll.Content, scroll.Horizontal) = (content, false);
        list = content.Owner.Add<DynamicCulledListLayouter>();
    }

    RectTransform MakeRow()
    {
        var row = Box.Make("Row", null, width: 1000, height: RowHeight);
        row.Owner.Add<Image>().Color = new(1, 0.96f, 0.85f);
        Box.Make("Icon", row, x: -400, width: 100, height: 100).Owner.Add<Image>().Color = Color.Blue;
        for (int i = 0; i < 3; i++)
        {
            var text = Box.Make("Text", row, x: -150 + (i * 250), width: 220, height: 60).Owner.Add<Text>();
            (text.Content, text.Size, text.Color) = ("Merge 25 units", 32, Color.Black);
        }
        return row;
    }

    public static void Measure()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null)
        {
            Console.WriteLine("list.10000.vs.50: n/a (needs a display)");
            return;
        }
        var figures = new ListFigures();
        double few = figures.MeasureFrame(50), many = figures.MeasureFrame(10_000);
        Console.WriteLine($"list.50.frame: {few:F0}");
        Console.WriteLine($"list.10000.frame: {many:F0}");
        Console.WriteLine($"list.10000.vs.50: {many / few:F2}");
        GameLoop.Shutdown();
    }

    /// <summary>The median frame time, in microseconds.</summary>
    double MeasureFrame(int rows)
    {
        list.ClearList();
        for (int i = 0; i < rows; i++)
            list.AddListElement(new Row(this));
        Frame();
        list.JumpTo(rows / 2);
        var times = new List<double>();
        for (int i = 0; i < 2 * Frames; i++)
        {
            var clock = Stopwatch.StartNew();
            Scroll();
            Frame();
            if (i >= Frames)
                times.Add(clock.Elapsed.TotalMicroseconds);
        }
        times.Sort();
        return times[times.Count / 2];
    }

    void Scroll()
    {
        if (scroll.NormalizedPosition.Y is < 0.1f or > 0.9f)
            way = scroll.NormalizedPosition.Y < 0.5f ? -Speed : Speed;
        scroll.Content!.AnchoredPosition += new Vector2(0, way);
    }

    void Frame()
    {
        GameLoop.Step(1 / 30f);
        host.EndFrame(int.MaxValue);
    }
}
