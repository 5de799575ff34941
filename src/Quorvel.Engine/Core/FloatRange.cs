namespace Quorvel.Engine;

/// <summary>A range from which random numbers are picked. Written as "2" or "1,3".</summary>
public readonly record struct FloatRange(float Min, float Max)
{
    public static implicit operator FloatRange(float value) => new(value, value);

    /// <summary>For visual effects only, like all of <see cref="Rnd"/>.</summary>
    public float Pick() => Min == Max ? Min : Rnd.Range(Min, Max);

    public static FloatRange Parse(string text)
    {
        if (PlainValues.TryNumber(text, out float one)) return one;
        return PlainValues.TryNumbers(text, 2, out var two) ? new(two[0], two[1]) : throw new FormatException($"\"{text}\" is not a range such as \"2\" or \"1,3\".");
    }
}
