namespace Quorvel.Engine;

[AuthoredType]
public struct ColorKey
{
    [Authored] public float Time;
    [Authored] public Color Color;
}

[AuthoredType]
public struct AlphaKey
{
    [Authored] public float Time;
    [Authored] public float Alpha;
}

/// <summary>Colours over the range 0 to 1, with the opacity on separate keys. Keys must be in order; the first and the last extend to the ends.</summary>
[AuthoredType]
public sealed class Gradient
{
    [Authored] public List<ColorKey> ColorKeys = [];
    [Authored] public List<AlphaKey> AlphaKeys = [];

    /// <summary>"0:#FFFFFF 0.5:#FFD040 1:#FF000000", or a single colour.</summary>
    public static Gradient Parse(string text)
    {
        var gradient = new Gradient();
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int colon = word.IndexOf(':');
            float time = 0;
            if (colon >= 0 && !PlainValues.TryNumber(word.AsSpan(0, colon), out time) || !Color.TryParse(word.AsSpan(colon + 1), out var color))
                throw new FormatException($"\"{text}\" is not a gradient; expected something like \"0:#FFFFFF 1:#FF000000\".");
            gradient.ColorKeys.Add(new() { Time = time, Color = color });
            gradient.AlphaKeys.Add(new() { Time = time, Alpha = color.A });
        }
        return gradient;
    }

    public Color Evaluate(float t)
    {
        var color = Color.White;
        for (int i = 0; i < ColorKeys.Count; i++)
        {
            var k = ColorKeys[i];
            if (i == 0 || t >= k.Time) color = k.Color;
            else { color = Color.Lerp(color, k.Color, Maths.InverseLerp(ColorKeys[i - 1].Time, k.Time, t)); break; }
        }
        for (int i = 0; i < AlphaKeys.Count; i++)
        {
            var k = AlphaKeys[i];
            if (i == 0 || t >= k.Time) color = color.WithAlpha(k.Alpha);
            else { color = color.WithAlpha(Maths.Lerp(color.A, k.Alpha, Maths.InverseLerp(AlphaKeys[i - 1].Time, k.Time, t))); break; }
        }
        return color;
    }
}
