using System.Globalization;

namespace Quorvel.Engine;

public enum CurveKind { Smooth, Linear, Step }

/// <summary>A value over time, constant before the first key and after the last.</summary>
public sealed class Curve
{
    readonly record struct Key(float Time, float Value, float Slope);

    readonly Key[] keys;
    readonly CurveKind kind;
    readonly EaseKind? ease;

    public Curve(CurveKind kind, params ReadOnlySpan<(float Time, float Value)> points)
    {
        this.kind = kind;
        keys = new Key[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            if (i > 0 && points[i].Time < points[i - 1].Time) throw new ArgumentException("The keys of a curve must be in chronological order.");
            float before = Steepness(points, i - 1), after = Steepness(points, i);
            // The slope is 0 at both ends and at every extremum, so a loop has no corner. A slope of more than three times the lesser steepness
            // could overshoot the next key.
            float slope = before * after > 0 ? MathF.MinMagnitude((before + after) / 2, 3 * MathF.MinMagnitude(before, after)) : 0;
            keys[i] = new(points[i].Time, points[i].Value, slope);
        }

        static float Steepness(ReadOnlySpan<(float Time, float Value)> p, int i) =>
            i < 0 || i + 1 >= p.Length || p[i + 1].Time == p[i].Time ? 0 : (p[i + 1].Value - p[i].Value) / (p[i + 1].Time - p[i].Time);
    }

    public Curve(EaseKind ease) : this(CurveKind.Linear, (0, 0), (1, 1)) => this.ease = ease;

    public static Curve Constant(float value) => new(CurveKind.Step, (0, value));

    public float LastTime => keys.Length == 0 ? 0 : keys[^1].Time;

    public float Evaluate(float t)
    {
        if (ease is { } e) return Easing.Get(e, Math.Clamp(t, 0, 1));
        if (keys.Length == 0) return 0;
        if (t <= keys[0].Time) return keys[0].Value;
        if (t >= keys[^1].Time) return keys[^1].Value;
        int i = 1;
        while (keys[i].Time <= t) i++;
        var (a, b) = (keys[i - 1], keys[i]);
        float length = b.Time - a.Time, x = (t - a.Time) / length;
        return kind switch
        {
            CurveKind.Step => a.Value,
            CurveKind.Linear => a.Value + (b.Value - a.Value) * x,
            _ => a.Value * (1 + 2 * x) * (1 - x) * (1 - x) + a.Slope * length * x * (1 - x) * (1 - x)
                + b.Value * x * x * (3 - 2 * x) + b.Slope * length * x * x * (x - 1)
        };
    }

    /// <summary>Parses "0:0 0.5:1.2 1:1" (smooth), "linear 0:0 1:1", "step 0:0 1:1" or the name of an ease.</summary>
    public static Curve Parse(string text)
    {
        if (Enum.TryParse<EaseKind>(text, ignoreCase: true, out var ease)) return new(ease);
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        bool named = Enum.TryParse<CurveKind>(words.FirstOrDefault(), ignoreCase: true, out var kind) && !char.IsAsciiDigit(words[0][0]);
        var points = words.Skip(named ? 1 : 0).Select(Point).ToArray();
        return points.Length > 0 ? new(named ? kind : CurveKind.Smooth, points) : throw Wrong();

        (float, float) Point(string word) =>
            word.Split(':') is [var t, var v] && float.TryParse(t, NumberStyles.Float, CultureInfo.InvariantCulture, out float time)
            && float.TryParse(v, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? (time, value) : throw Wrong();
        FormatException Wrong() => new($"\"{text}\" is not a curve; expected something like \"0:0 0.5:1.2 1:1\" or \"OutBack\".");
    }
}
