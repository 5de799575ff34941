using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

public enum EaseType
{
    Linear = 0,
    Rectangle = 1,
    InSine = 2, OutSine = 3, InOutSine = 4,
    InQuad = 5, OutQuad = 6, InOutQuad = 7,
    InCubic = 8, OutCubic = 9, InOutCubic = 10,
    InCirc = 11, OutCirc = 12, InOutCirc = 13,
    InBounce = 14, OutBounce = 15, InOutBounce = 16,

    /// <summary>Uses <see cref="Ease.AnimationCurve"/>.</summary>
    Manual = 17,
    Always = 18,
    Never = 19,
}

/// <summary>The easing of one axis from 0 to 1. In files the type's name is enough: <c>eases="OutQuad InQuad Linear"</c>.</summary>
public sealed class Ease
{
    float lastValue, lastNormTime;

    [Authored] public EaseType Type;
    [Authored] public Curve? AnimationCurve;

    /// <summary>Goes to 1 and back within the duration.</summary>
    [Authored] public bool Mirror;

    /// <summary>Goes from 1 to 0.</summary>
    [Authored] public bool Flip;

    /// <summary>For ping-pong: a decreasing time doesn't start a new loop, but takes back the progress already made.</summary>
    internal bool TurnsBack { get; set; }

    public static Ease Parse(string text) =>
        Enum.TryParse<EaseType>(text, out var type) && type != EaseType.Manual
            ? new() { Type = type }
            : throw new FormatException($"'{text}' is not an ease; expected one of {string.Join(", ", Enum.GetNames<EaseType>())}. Manual needs a curve.");

    /// <param name="currentNormTime">0 to 1.</param>
    public float Evaluate(float currentNormTime)
    {
        float t = currentNormTime;
        if (Mirror) t = t < 0.5f ? 2 * t : 2 * (1 - t);
        float value = Type switch
        {
            EaseType.Linear => t,
            EaseType.Rectangle => t < 0.5f ? 0 : 1,
            EaseType.Manual => AnimationCurve!.Evaluate(t),
            EaseType.Never => 0,
            >= EaseType.InSine and <= EaseType.InOutBounce => Easing.Get(KindOf(Type), t),
            _ => 1
        };
        return Flip ? 1 - value : value;
    }

    /// <summary>The change since the last call. If the time has restarted, as in a loop, this includes the rest of the previous loop.</summary>
    public float EvaluateProgress(float currentNormTime)
    {
        // Each restart adds a full 1, which is exact for loops. A mirrored ease ends where it began, so it gains 1 with each loop; animations that keep drifting rely on this.
        if (currentNormTime < lastNormTime && !TurnsBack) lastValue -= 1;
        float value = Evaluate(currentNormTime), progress = value - lastValue;
        (lastNormTime, lastValue) = (currentNormTime, value);
        return progress;
    }

    /// <summary>Each axis stores its own progress, so axes can't share an instance.</summary>
    internal Ease Copy() => (Ease)MemberwiseClone();

    public void Reset() => (lastValue, lastNormTime) = (0, 0);

    public static Vector3 Evaluate(float currentNormTime, Ease e0, Ease e1, Ease e2) =>
        new(e0.Evaluate(currentNormTime), e1.Evaluate(currentNormTime), e2.Evaluate(currentNormTime));

    public static Vector3 EvaluateProgress(float currentNormTime, Ease e0, Ease e1, Ease e2) =>
        new(e0.EvaluateProgress(currentNormTime), e1.EvaluateProgress(currentNormTime), e2.EvaluateProgress(currentNormTime));

    /// <summary>Maps to the engine's easing functions, whose enum has further values in between.</summary>
    static EaseKind KindOf(EaseType type) =>
        type < EaseType.InBounce ? EaseKind.InSine + (type - EaseType.InSine) : EaseKind.InBounce + (type - EaseType.InBounce);
}
