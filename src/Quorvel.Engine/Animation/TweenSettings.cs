using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Settings for any tween, to be chained.</summary>
public static class TweenSettings
{
    public static T Ease<T>(this T tween, EaseKind kind, float overshoot = Easing.Overshoot) where T : Tween
    {
        (tween.easeKind, tween.overshoot, tween.curve) = (kind, overshoot, null);
        return tween;
    }

    public static T Ease<T>(this T tween, Curve curve) where T : Tween
    {
        tween.curve = curve;
        return tween;
    }

    public static T Delay<T>(this T tween, float seconds) where T : Tween
    {
        tween.delay = seconds;
        return tween;
    }

    /// <param name="count">-1: endless.</param>
    /// <param name="yoyo">Play every second loop backwards.</param>
    public static T Loops<T>(this T tween, int count, bool yoyo = false) where T : Tween
    {
        (tween.loops, tween.yoyo) = (count, yoyo);
        return tween;
    }

    /// <summary>Binds the tween to an object: it is killed when the object is destroyed, or by <see cref="Tween.Kill(object, bool)"/>.</summary>
    public static T On<T>(this T tween, object target) where T : Tween
    {
        tween.target = target;
        return tween;
    }

    /// <summary>Ignores <see cref="Time.Scale"/>.</summary>
    public static T Unscaled<T>(this T tween) where T : Tween
    {
        tween.isUnscaled = true;
        return tween;
    }

    public static T OnUpdate<T>(this T tween, Action call) where T : Tween
    {
        tween.update += call;
        return tween;
    }

    public static T OnComplete<T>(this T tween, Action call) where T : Tween
    {
        tween.complete += call;
        return tween;
    }

    /// <summary>Called instead of <see cref="OnComplete"/> when it ends early.</summary>
    public static T OnKill<T>(this T tween, Action call) where T : Tween
    {
        tween.kill += call;
        return tween;
    }
}

/// <summary>Short forms for the most common tweens.</summary>
public static class TweenExtensions
{
    public static Tween<Vector3> TweenMove(this Transform t, Vector3 to, float seconds) =>
        Of(t, () => t.Position, v => t.Position = v, to, seconds);

    public static Tween<Vector3> TweenLocalMove(this Transform t, Vector3 to, float seconds) =>
        Of(t, () => t.LocalPosition, v => t.LocalPosition = v, to, seconds);

    public static Tween<Vector3> TweenScale(this Transform t, Vector3 to, float seconds) =>
        Of(t, () => t.LocalScale, v => t.LocalScale = v, to, seconds);

    public static Tween<Vector3> TweenScale(this Transform t, float to, float seconds) => t.TweenScale(new Vector3(to), seconds);

    /// <summary>Rotates to these local angles by the shortest way.</summary>
    public static Tween<Quaternion> TweenRotate(this Transform t, Vector3 euler, float seconds) =>
        Of(t, () => t.LocalRotation, q => t.LocalRotation = q, Maths.FromEuler(euler), seconds);

    public static Tween<Vector2> TweenAnchored(this RectTransform r, Vector2 to, float seconds) =>
        Of(r, () => r.AnchoredPosition, v => r.AnchoredPosition = v, to, seconds);

    public static Tween<float> TweenAlpha(this CanvasGroup g, float to, float seconds) => Of(g, () => g.Alpha, a => g.Alpha = a, to, seconds);

    public static Tween<float> TweenAlpha(this Graphic g, float to, float seconds) =>
        Of(g, () => g.Color.A, a => g.Color = g.Color.WithAlpha(a), to, seconds);

    public static Tween<float> TweenValue(this Slider s, float to, float seconds) => Of(s, () => s.Value, v => s.Value = v, to, seconds);

    static Tween<T> Of<T>(EngineObject target, Func<T> get, Action<T> set, T to, float seconds) where T : struct =>
        Tween.To(get, set, to, seconds).On(target);

    /// <summary>Makes the scale swing around its current value and come to rest there.</summary>
    /// <param name="vibrato">Swings per second, alternately above and below the initial scale.</param>
    /// <param name="elasticity">The strength of the swings in the other direction: 0 none, 1 the same.</param>
    public static Tween<float> TweenPunchScale(this Transform t, Vector3 strength, float seconds, int vibrato = 10, float elasticity = 1)
    {
        int swings = Math.Max(2, (int)(vibrato * seconds));
        return AroundSize(t, seconds, x =>
        {
            float swing = MathF.Sin(x * swings * MathF.PI) * (1 - x);
            return strength * (swing < 0 ? swing * elasticity : swing);
        });
    }

    public static Tween<float> TweenShakeScale(
        this Transform t, float seconds, float strength = 1, int vibrato = 10, float randomness = 90, bool fadeOut = true) =>
        AroundSize(t, seconds, Shake(seconds, strength, vibrato, randomness, fadeOut));

    /// <summary>Adds a time-dependent offset to the initial scale.</summary>
    static Tween<float> AroundSize(Transform t, float seconds, Func<float, Vector3> offset)
    {
        Vector3? middle = null;
        return Tween.Value(0f, 1f, seconds, x =>
        {
            middle ??= t.LocalScale;
            t.LocalScale = middle.Value + offset(x);
        }).Ease(EaseKind.Linear).On(t);
    }

    /// <summary>Alternates between opposite directions, each time at a slightly different angle.</summary>
    static Func<float, Vector3> Shake(float seconds, float strength, int vibrato, float randomness, bool fadeOut)
    {
        var points = new Vector3[Math.Max(2, (int)(vibrato * seconds)) + 1];
        float angle = Rnd.Range(0f, 360f);
        for (int i = 1; i < points.Length - 1; i++)
        {
            float reach = fadeOut ? strength * (1 - (float)i / points.Length) : strength;
            angle += 180 + Rnd.Range(-randomness, randomness);
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            points[i] = new(cos * reach, sin * reach, 0);
        }
        return x =>
        {
            float at = x * (points.Length - 1);
            int i = Math.Min((int)at, points.Length - 2);
            return Vector3.Lerp(points[i], points[i + 1], at - i);
        };
    }
}
