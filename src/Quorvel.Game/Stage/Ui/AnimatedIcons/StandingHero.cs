using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

/// <summary>A hero of a picture: always the same one, and always at ease.</summary>
sealed class StandingHero : Component
{
    [Authored] string hero = "";
    [Authored] AnimatedIconView icon = null!;

    /// <summary>He pops up as soon as he is loaded. None: he stands there from the start.</summary>
    [Authored] float secondsToAppear;

    protected override void OnEnabled()
    {
        icon.LoadAndPlayUnit(hero, Animations.UnitAnimations.Idle, showBackground: false);
        if (secondsToAppear > 0)
            StartRoutine(Appear());
    }

    IEnumerator Appear()
    {
        Transform.LocalScale = Vector3.Zero;
        yield return icon.ActiveLoadCoroutine;
        Transform.PopInScale(secondsToAppear, overshoot: 2).Unscaled();
    }
}
