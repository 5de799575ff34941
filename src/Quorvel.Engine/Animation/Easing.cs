namespace Quorvel.Engine;

public enum EaseKind
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InCirc, OutCirc, InOutCirc,
    InExpo, OutExpo, InOutExpo,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce
}

public static class Easing
{
    /// <summary>Lets the "Back" kinds overshoot by a tenth of the way.</summary>
    public const float Overshoot = 1.70158f;

    /// <param name="t">0 to 1.</param>
    public static float Get(EaseKind kind, float t, float overshoot = Overshoot)
    {
        if (kind == EaseKind.Linear) return t;
        // The kinds come in groups of three: In, Out, InOut.
        int family = ((int)kind - 1) / 3;
        return (((int)kind - 1) % 3) switch
        {
            0 => In(family, t, overshoot),
            1 => 1 - In(family, 1 - t, overshoot),
            // Each half of an "InOutBack" is shorter, so it overshoots more to look the same.
            _ when t < 0.5f => In(family, t * 2, overshoot * 1.525f) / 2,
            _ => 1 - In(family, 2 - t * 2, overshoot * 1.525f) / 2
        };
    }

    static float In(int family, float t, float overshoot) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t)),
        4 => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10),
        5 => t * t * (t + overshoot * (t - 1)),
        _ => 1 - Bounce(1 - t)
    };

    static float Bounce(float t)
    {
        const float Height = 7.5625f, Part = 2.75f;
        return t switch
        {
            < 1 / Part => Height * t * t,
            < 2 / Part => Height * (t -= 1.5f / Part) * t + 0.75f,
            < 2.5f / Part => Height * (t -= 2.25f / Part) * t + 0.9375f,
            _ => Height * (t -= 2.625f / Part) * t + 0.984375f
        };
    }
}
