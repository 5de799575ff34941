namespace Quorvel.Engine;

/// <summary>Tweens, timelines, animators, clip players, in this order.</summary>
static class AnimationSystem
{
    internal static void Step(float dt)
    {
        Tweens.Step(dt, Time.UnscaledDelta);
    }
}
