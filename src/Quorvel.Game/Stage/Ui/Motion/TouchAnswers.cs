using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Short animations that respond to a touch.</summary>
public static class TouchAnswers
{
    const float RattleSeconds = 0.32f, RattleDegrees = 6;
    const int Rattles = 3;
    const float LandingSeconds = 0.28f, LandingScale = 1.3f;
    const float GivingWaySeconds = 0.26f;

    static readonly Vector3 pressedScale = new(1.03f, 0.94f, 1);

    /// <summary>Indicates that the object is locked.</summary>
    public static Tween Rattle(this Transform thing)
    {
        Tween.Kill(thing, complete: true);
        return Tween.Value(0f, 1f, RattleSeconds, t => thing.LocalEuler = new(0, 0, MathF.Sin(t * Rattles * MathF.Tau) * RattleDegrees * (1 - t)))
            .Ease(EaseKind.Linear).On(thing);
    }

    /// <summary>Indicates that the touch was noticed.</summary>
    public static Tween GiveWay(this Transform thing)
    {
        Tween.Kill(thing, complete: true);
        return thing.TweenScale(thing.LocalScale, GivingWaySeconds).From(thing.LocalScale * pressedScale).Ease(EaseKind.OutBack);
    }

    /// <summary>Indicates that the object has reached its place.</summary>
    public static Tween Land(this Transform thing)
    {
        Tween.Kill(thing, complete: true);
        return thing.TweenScale(1, LandingSeconds).From(new Vector3(LandingScale)).Ease(EaseKind.OutBack);
    }
}
