using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.SceneObjects;

/// <summary>The standard animations for objects that appear, disappear or attract attention.</summary>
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

    /// <summary>Scales a menu up from its pivot, which lies on the button that opens it.</summary>
    public static void Unfold(this SceneObject menu)
    {
        menu.SetActive(true);
        Tween.Kill(menu.Transform, complete: true);
        menu.Transform.TweenScale(1, UnfoldDuration).From(new Vector3(FoldedScale)).Ease(EaseKind.OutBack).Unscaled();
    }

    /// <summary>Pulsates until <see cref="ResetScale"/> is called.</summary>
    public static void HighlightLoop(this Transform target) =>
        target.TweenScale(1.1f, 0.4f).Ease(EaseKind.OutCubic).Loops(Endless, yoyo: true);

    /// <inheritdoc cref="HighlightLoop"/>
    public static void PunchHighlightLoop(this Transform target) =>
        target.TweenPunchScale(new(0.2f), 0.5f, vibrato: 3, elasticity: 0.1f).Loops(Endless, yoyo: true);

    /// <param name="completeBeforeKill">Completes a running animation first, so that its completion callbacks are called.</param>
    public static void ResetScale(this Transform target, bool completeBeforeKill = false)
    {
        Tween.Kill(target, completeBeforeKill);
        target.LocalScale = Vector3.One;
    }

    /// <summary>Adds a completion callback. Does nothing if the tween is null or has already ended.</summary>
    public static T? OnCompleteAdd<T>(this T? tween, Action action) where T : Tween =>
        tween is { IsActive: true } ? tween.OnComplete(action) : tween;

    /// <summary>Shows the clip's first frame and stops there.</summary>
    public static void ResetClip(this ClipPlayer? animation, Clip? clip) => animation.StopAt(clip, normalizedTime: 0);

    /// <summary>Shows the current clip's last frame and stops there.</summary>
    public static void FinishCurrentClip(this ClipPlayer? animation) => animation.StopAt(animation.Alive()?.Clip, normalizedTime: 1);

    static void StopAt(this ClipPlayer? animation, Clip? clip, float normalizedTime)
    {
        if (!animation.IsAlive() || clip is null || animation[clip.Name] is not { } state)
            return;
        state.NormalizedTime = normalizedTime;
        state.Enabled = true;
        animation.Sample();
        animation.Stop();
    }

    public static void ResetCurrentClip(this ClipPlayer? animation) => animation.ResetClip(animation.Alive()?.Clip);
}
