using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>A step with a duration, played once or repeatedly.</summary>
public abstract class AbstractAnimationStepWithDuration : AbstractAnimationStep
{
    public enum Repeat { None = 0, Loop = 1, PingPong = 2 }

    [Authored] Repeat repeat;
    float effectiveDuration;
    int numLoops;
    bool reversed;

    /// <summary>Seconds.</summary>
    [Authored] public float Duration { get; set; } = 1;

    /// <summary>The maximum random extension, in seconds.</summary>
    [Authored] public float DurationVariation { get; set; }

    /// <summary>One for each of <see cref="EaseNames"/>. A single one in a file applies to all.</summary>
    [Authored]
    public Ease[] Eases
    {
        get => field ??= Array.ConvertAll(EaseNames, static _ => new Ease());
        set
        {
            if (Array.Exists(value, static ease => ease is { Type: EaseType.Manual, AnimationCurve: null }))
                throw new FormatException("an ease of type Manual needs an animationCurve");
            if (value.Length == EaseNames.Length) field = value;
            else if (value is [var one]) field = Array.ConvertAll(EaseNames, _ => one.Copy());
            else throw new FormatException($"expected one ease for all, or one for each of {string.Join(", ", EaseNames)}");
        }
    }

    /// <summary>The duration of the last run, including the random extension.</summary>
    public float InitialEffectiveDuration { get; private set; }

    /// <summary>Computed at every read: a faster container also shortens the steps that are already running, while the time itself is never scaled.</summary>
    public float EffectiveDuration { get => effectiveDuration * Container.DurationMultiplier; set => effectiveDuration = value; }

    protected virtual string[] EaseNames => [];

    protected virtual void OnLoopAnimation() { }

    /// <summary>Repeating steps run until they are stopped.</summary>
    public override bool IsIndeterminableLength => repeat != Repeat.None;

    public override float CurrentTime
    {
        get
        {
            if (repeat == Repeat.None) return consumed;
            float length = EffectiveDuration;
            if (length == 0) return 0;
            float time = consumed % length;
            return reversed ? length - time : time;
        }
    }

    /// <summary>0 to 1.</summary>
    public float NormalizedTime => GetNormalizedFraction(CurrentTime);

    /// <summary>The fraction of the duration that this many seconds make up, at most 1.</summary>
    public float GetNormalizedFraction(float delta)
    {
        float length = EffectiveDuration;
        return length == 0 ? 1 : MathF.Min(delta / length, 1);
    }

    protected override void OnStartAnimation()
    {
        (numLoops, reversed) = (0, false);
        foreach (var ease in Eases)
        {
            ease.Reset();
            ease.TurnsBack = repeat == Repeat.PingPong;
        }
        effectiveDuration = InitialEffectiveDuration = GetEffectiveValue(Duration, DurationVariation);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = 0;
        if (repeat != Repeat.None)
        {
            CheckLooped();
            reversed = repeat == Repeat.PingPong && numLoops % 2 == 1;
            return true;
        }
        float length = EffectiveDuration;
        if (consumed < length) return true;
        rest = consumed - length;
        return false;
    }

    void CheckLooped()
    {
        float length = EffectiveDuration;
        int loops = Maths.Approximately(length, 0) ? numLoops + 1 : (int)(consumed / length);
        if (loops == numLoops) return;
        OnLoopAnimation();
        numLoops = loops;
    }

    protected Vector3 GetEaseValue() => Ease.Evaluate(NormalizedTime, Eases[0], Eases[1], Eases[2]);

    /// <summary>The change since the last call.</summary>
    protected Vector3 GetEaseProgressValue() => Ease.EvaluateProgress(NormalizedTime, Eases[0], Eases[1], Eases[2]);
}
