using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Quorvel.Debug;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.TutorialScenes;

namespace Quorvel.Desktop;

/// <summary>A step of the script failed, with its line and text.</summary>
sealed class StepFailedException(int line, string text, string why) : Exception($"line {line}, {text}: {why}");

/// <summary>Plays the game by a script with one step per line, using touches and keys as a player would.</summary>
sealed partial class LookScript
{
    /// <summary>In real seconds, as loading isn't faster when the game is.</summary>
    const double LongestWaitForTouch = 10;
    const float DragSeconds = 0.3f;

    readonly record struct Step(int Line, string Text, string[] Words)
    {
        public string Word(int i) => i < Words.Length ? Words[i] : throw Fail("an argument is missing");
        public string Rest(int i) => i < Words.Length ? Text[(Words.Take(i).Sum(w => w.Length) + i)..] : throw Fail("an argument is missing");
        public Exception Fail(string why) => new StepFailedException(Line, Text, why);

        public float Number(int i) =>
            float.TryParse(Word(i), NumberStyles.Float, CultureInfo.InvariantCulture, out float n) && n >= 0 ? n : throw Fail($"'{Words[i]}' is not a valid number");
    }

    readonly List<Step> steps = [];
    readonly List<string> log = [];
    readonly List<string> errors = [];
    readonly bool allowErrors;
    readonly IEnumerator<object?> run;
    Step now;

    /// <summary>How far the device's clock is ahead of the real one. Kept across restarts.</summary>
    public TimeSpan Ahead { get; private set; }

    /// <summary>Whether the next step needs a game that has just been started.</summary>
    public bool WantsRestart { get; private set; }

    public LookScript(IEnumerable<string> lines, bool allowErrors)
    {
        this.allowErrors = allowErrors;
        int number = 0;
        foreach (string line in lines)
        {
            number++;
            string text = line.Trim();
            if (text.Length == 0 || text[0] == '#') continue;
            steps.Add(new(number, text, text.Split(' ')));
        }
        // Reports typing errors before the game starts.
        foreach (var s in steps) Frames(s);
        run = Run().GetEnumerator();
    }

    public void Listen(LogKind kind, string text)
    {
        lock (log)
        {
            log.Add(text);
            if (kind >= LogKind.Error) errors.Add(text);
        }
    }

    /// <summary>Called once after each drawn frame.</summary>
    /// <returns>False if all steps are done.</returns>
    public bool Advance()
    {
        WantsRestart = false;
        lock (log)
            if (errors.Count > 0 && !allowErrors) throw now.Text == null ? new StepFailedException(0, "start", errors[0]) : now.Fail($"the game logged an error: {errors[0]}");
        return run.MoveNext();
    }

    IEnumerable<object?> Run()
    {
        foreach (var step in steps)
        {
            now = step;
            foreach (var frame in Frames(step)) yield return frame;
        }
        // The last step may still cause an error.
        yield return null;
    }

    IEnumerable<object?> Frames(Step s) => s.Words[0] switch
    {
        "wait" => Wait(s.Number(1)),
        "until" => Until(s, s.Word(1), s.Number(2)),
        "tap" => Touch(s, s.Word(1), point => Input.Script.Tap(point)),
        "drag" => Drag(s, s.Word(1), s.Word(2), s.Words.Length > 3 ? s.Number(3) : DragSeconds),
        "hold" => Hold(s, s.Word(1), s.Word(2)),
        "release" => Do(() => Input.Script.Up(0)),
        "taps" => Taps(s.Number(1), (int)s.Number(2)),
        "play" => Play(s, s.Word(1), s.Number(2)),
        "back" => Do(Input.Script.Back),
        "type" => Type(s.Rest(1)),
        "debug" when s.Words.Length == 1 => Do(DebugPanel.Instance.Show),
        "debug" => Press(s, s.Rest(1)),
        "speed" => Speed(s.Number(1)),
        "later" => Later(Span(s, s.Word(1))),
        "shot" => Shot(s, s.Rest(1)),
        "expect" => Expect(s, s.Word(1), s.Rest(2)),
        "log" => Log(s, s.Rest(1)),
        "free" => Free(s, s.Number(1)),
        "memory" => Do(() => Console.WriteLine($"{Environment.WorkingSet >> 20} MB")),
        "restart" => Restart(),
        var other => throw s.Fail($"there is no step called '{other}'")
    };

    static IEnumerable<object?> Wait(float seconds)
    {
        for (double end = Time.UnscaledNow + seconds; Time.UnscaledNow < end;) yield return null;
    }

    static IEnumerable<object?> Until(Step s, string path, float seconds)
    {
        bool wanted = !path.StartsWith('!');
        for (double end = Time.UnscaledNow + seconds; TouchPath.Find(path.TrimStart('!')) != null != wanted;)
        {
            if (Time.UnscaledNow > end) throw s.Fail(wanted ? "it did not appear" : "it is still there");
            yield return null;
        }
    }

    static IEnumerable<object?> Free(Step s, float seconds)
    {
        for (double end = Time.UnscaledNow + seconds; (DebugOptions.IsReady ? TutorialTraces.Find(DebugOptions.Container) : "the game is still loading") is { } trace;)
        {
            if (Time.UnscaledNow > end) throw s.Fail(trace);
            yield return null;
        }
    }

    static IEnumerable<object?> Touch(Step s, string path, Action<Vector2> touch)
    {
        for (double end = Time.RealNow + LongestWaitForTouch; ;)
        {
            Vector2? at = null;
            try { at = Input.Script.PointOf(path); }
            catch (InvalidOperationException e) when (Time.RealNow < end) { _ = e; }
            catch (InvalidOperationException e) { throw s.Fail(e.Message); }
            // A button is visible but doesn't respond while its view is opening.
            bool isOpening = TouchPath.Find(path)?.Find<Selectable>(Search.Parents) is { Interactable: true } button && !button.IsInteractable();
            if (at is { } point && (!isOpening || Time.RealNow > end))
            {
                touch(point);
                break;
            }
            yield return null;
        }
        while (!Input.Script.IsDone) yield return null;
        // The game responds in the next frame.
        yield return null;
    }

    static IEnumerable<object?> Drag(Step s, string from, string to, float seconds)
    {
        Vector2? end = null;
        foreach (var frame in Touch(s, to, p => end = p)) yield return frame;
        foreach (var frame in Touch(s, from, p => Input.Script.Drag(p, end!.Value, seconds))) yield return frame;
    }

    /// <summary>Starts a drag without releasing it, for screenshots of what is shown meanwhile.</summary>
    static IEnumerable<object?> Hold(Step s, string from, string to)
    {
        Vector2? end = null;
        foreach (var frame in Touch(s, to, p => end = p)) yield return frame;
        foreach (var frame in Touch(s, from, p =>
        {
            Input.Script.Down(0, p);
            Input.Script.Move(0, end!.Value, DragSeconds);
        })) yield return frame;
    }

    static IEnumerable<object?> Play(Step s, string name, float seconds)
    {
        if (!Enum.TryParse(name, out TutorialKeys lesson)) throw s.Fail("there is no such tutorial");
        var newcomer = new Newcomer();
        for (double end = Time.UnscaledNow + seconds; !DebugOptions.IsReady || !Newcomer.HasLearnt(lesson);)
        {
            if (Time.UnscaledNow > end) throw s.Fail("the tutorial did not finish in time");
            if (DebugOptions.IsReady) newcomer.Act();
            // A player looks at the result before continuing.
            for (double next = Time.UnscaledNow + 0.3; !Input.Script.IsDone || Time.UnscaledNow < next;) yield return null;
        }
    }

    /// <summary>Plays like a small child: taps and swipes anywhere, about ten times a second.</summary>
    static IEnumerable<object?> Taps(float seconds, int seed)
    {
        var random = new Random(seed);
        Vector2 Anywhere() => new(random.Next(Screen.Width), random.Next(Screen.Height));
        for (double end = Time.RealNow + seconds; Time.RealNow < end;)
        {
            if (random.Next(4) == 0) Input.Script.Drag(Anywhere(), Anywhere(), DragSeconds);
            else Input.Script.Tap(Anywhere());
            double next = Time.RealNow + random.NextDouble() * 0.1;
            while (!Input.Script.IsDone || Time.RealNow < next) yield return null;
        }
    }

    static IEnumerable<object?> Do(Action act)
    {
        act();
        while (!Input.Script.IsDone) yield return null;
        yield return null;
    }

    static IEnumerable<object?> Type(string text) => Do(() => Input.Script.Type(text));

    static IEnumerable<object?> Press(Step s, string entry)
    {
        if (DebugPanel.Instance.Press(entry) is { } why) throw s.Fail(why);
        yield return null;
    }

    static IEnumerable<object?> Speed(float factor)
    {
        GameLoop.Speed = factor;
        yield break;
    }

    /// <summary>Parses days, hours, minutes and seconds, such as "1d6h".</summary>
    static TimeSpan Span(Step s, string text)
    {
        var parts = SpanParts().Match(text);
        if (text.Length == 0 || !parts.Success) throw s.Fail($"'{text}' is not a duration; expected something like 1d6h");
        int Part(int i) => parts.Groups[i].Success ? int.Parse(parts.Groups[i].Value, CultureInfo.InvariantCulture) : 0;
        return new(Part(1), Part(2), Part(3), Part(4));
    }

    [GeneratedRegex(@"^(?:(\d{1,5})d)?(?:(\d{1,5})h)?(?:(\d{1,5})m)?(?:(\d{1,5})s)?$")]
    private static partial Regex SpanParts();

    IEnumerable<object?> Later(TimeSpan span)
    {
        Ahead += span;
        yield return null;
    }

    static IEnumerable<object?> Shot(Step s, string file)
    {
        try
        {
            if (Path.GetDirectoryName(file) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            File.WriteAllBytes(file, ScreenCapture.Grab()!);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { throw s.Fail(e.Message); }
        Console.WriteLine(file);
        yield break;
    }

    static IEnumerable<object?> Expect(Step s, string path, string text)
    {
        var found = TouchPath.Find(path) ?? throw s.Fail("there is no such object");
        var texts = new List<Text>();
        found.FindAll(texts);
        string seen = string.Join(' ', texts.Select(t => t.PlainContent));
        if (seen != text) throw s.Fail($"it reads \"{seen}\"");
        yield break;
    }

    IEnumerable<object?> Restart()
    {
        WantsRestart = true;
        yield return null;
    }

    IEnumerable<object?> Log(Step s, string text)
    {
        lock (log)
            if (!log.Exists(l => l.Contains(text, StringComparison.Ordinal))) throw s.Fail("no line of the log contains this text");
        yield break;
    }
}

/// <summary>A window controlled by a script.</summary>
sealed class LookHost(LookScript script) : WindowHost
{
    /// <summary>Why the script ended early; null if it didn't.</summary>
    public string? Failure { get; private set; } = "The game was closed before the script had ended.";

    bool isDone;

    public override DateTime UtcNow => base.UtcNow + script.Ahead;

    public bool WantsRestart => Failure == null && script.WantsRestart;

    public override void EndFrame(int framesPerSecond)
    {
        // A screenshot is only possible here, when the frame has been drawn but not shown. Before the game runs, there is only the loading picture.
        if (!isDone && App.IsRunning)
            try
            {
                isDone = !script.Advance() || script.WantsRestart;
                if (isDone) Failure = null;
            }
            catch (StepFailedException e)
            {
                Failure = e.Message;
                isDone = true;
            }
        if (isDone) App.Quit();
        base.EndFrame(framesPerSecond);
    }
}
