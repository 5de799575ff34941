using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Lasts a while, once or again and again.</summary>
public abstract class AbstractAnimationStepWithDuration : AbstractAnimationStep
{
    public enum Repeat { None = 0, Loop = 1, PingPong = 2 }

    [Authored] Repeat repeat;
    float effectiveDuration;
    int numLoops;
    bool reversed;

    /// <summary>Seconds.</summary>
    [Authored] public float Duration { get; set; } = 1;

    /// <summary>Up to so much longer.</summary>
    [Authored] public float DurationVariation { get; set; }

    /// <summary>One for each of <see cref="EaseNames"/>. A file that names a single one means all.</summary>
    [Authored]
    public Ease[] Eases
    {
        get => field ??= Array.ConvertAll(EaseNames, static _ => new Ease());
        set
        {
            if (value.Length == EaseNames.Length) field = value;
            else if (value is [var one]) field = Array.ConvertAll(EaseNames, _ => one.Copy());
            else throw new FormatException($"one ease for all, or one for each of {string.Join(", ", EaseNames)}");
        }
    }

    /// <summary>What luck made of the duration at the last start.</summary>
    public float InitialEffectiveDuration { get; private set; }

    /// <summary>
    /// Read anew at every use: a container that gets faster hurries the steps that already run, while the time itself is never scaled.
    /// </summary>
    public float EffectiveDuration { get => effectiveDuration * Container.DurationMultiplier; set => effectiveDuration = value; }

    protected virtual string[] EaseNames => [];

    protected virtual void OnLoopAnimation() { }

    /// <summary>Repeating steps go on until somebody stops them.</summary>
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
    public float NormalizedTime
    {
        get
        {
            float length = EffectiveDuration;
            return length == 0 ? 1 : MathF.Min(CurrentTime / length, 1);
        }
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

    /// <summary>Since the last call.</summary>
    protected Vector3 GetEaseProgressValue() => Ease.EvaluateProgress(NormalizedTime, Eases[0], Eases[1], Eases[2]);
}
