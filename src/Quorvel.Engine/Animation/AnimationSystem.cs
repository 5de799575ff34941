namespace Quorvel.Engine;

/// <summary>Advances in scaled time, after all updates.</summary>
interface IAnimated { void Advance(float seconds); }

/// <summary>Advances tweens, timelines, animators and clip players, in this order.</summary>
static class AnimationSystem
{
    internal static void Step(float dt)
    {
        Tweens.Step(dt, Time.UnscaledDelta);
        Advance<TimelinePlayer>(dt);
        Advance<Animator>(dt);
        Advance<ClipPlayer>(dt);
    }

    static void Advance<T>(float dt) where T : Component, IAnimated
    {
        var all = ComponentClass.Of(typeof(T)).Living;
        int count = all.BeginWalk();
        for (int i = 0; i < count; i++)
        {
            if (all[i] is not { isEnabledNow: true } c) continue;
            try { ((T)c).Advance(dt); }
            catch (Exception e) { Diagnostics.Exception(e, c); }
        }
        all.EndWalk();
    }
}
