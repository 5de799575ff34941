using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.SceneObjects;

/// <summary>The few movements with which things appear, go and ask to be noticed everywhere in the game.</summary>
public static class AnimationExtensions
{
    const float DefaultPopScaleDuration = 0.2f, DefaultPopScaleOvershoot = 4;
    const float UnfoldDuration = 0.18f, FoldedScale = 0.7f;
    const int Endless = -1;

    public static Tween PopInScale(
        this Transform target, float duration = DefaultPopScaleDuration, float overshoot = DefaultPopScaleOvershoot) =>
        target.PopInScale(Vector3.One, duration, overshoot);

    public static Tween PopInScale(
        this Transform target, Vector3 targetScale, float duration = DefaultPopScaleDuration, float overshoot = DefaultPopScaleOvershoot) =>
        target.TweenScale(targetScale, duration).From(Vector3.Zero).Ease(EaseKind.OutBack, overshoot);

    public static Tween PopOutScale(
        this Transform target, float duration = DefaultPopScaleDuration, float overshoot = DefaultPopScaleOvershoot) =>
        target.TweenScale(Vector3.Zero, duration).Ease(EaseKind.InBack, overshoot);

    /// <summary>A menu grows out of the button that opens it: its pivot lies there.</summary>
    public static void Unfold(this SceneObject menu)
    {
        menu.SetActive(true);
        Tween.Kill(menu.Transform, complete: true);
        menu.Transform.TweenScale(1, UnfoldDuration).From(new Vector3(FoldedScale)).Ease(EaseKind.OutBack).Unscaled();
    }

    /// <summary>Breathes until <see cref="ResetScale"/>.</summary>
    public static void HighlightLoop(this Transform target) =>
        target.TweenScale(1.1f, 0.4f).Ease(EaseKind.OutCubic).Loops(Endless, yoyo: true);

    /// <inheritdoc cref="HighlightLoop"/>
    public static void PunchHighlightLoop(this Transform target) =>
        target.TweenPunchScale(new(0.2f), 0.5f, vibrato: 3, elasticity: 0.1f).Loops(Endless, yoyo: true);

    /// <param name="completeBeforeKill">What waits for a movement hears that it is over.</param>
    public static void ResetScale(this Transform target, bool completeBeforeKill = false)
    {
        Tween.Kill(target, completeBeforeKill);
        target.LocalScale = Vector3.One;
    }

    /// <summary>For a movement that may be over, or never began: then nobody is called.</summary>
    public static T? OnCompleteAdd<T>(this T? tween, Action action) where T : Tween =>
        tween is { IsActive: true } ? tween.OnComplete(action) : tween;

    /// <summary>Shows the first moment of the clip, and stops there.</summary>
    public static void ResetClip(this ClipPlayer? animation, Clip? clip)
    {
        if (!animation.IsAlive() || clip is null || animation[clip.Name] is not { } state)
            return;
        state.NormalizedTime = 0;
        state.Enabled = true;
        animation.Sample();
        animation.Stop();
    }

    public static void ResetCurrentClip(this ClipPlayer? animation) => animation.ResetClip(animation.Alive()?.Clip);
}
