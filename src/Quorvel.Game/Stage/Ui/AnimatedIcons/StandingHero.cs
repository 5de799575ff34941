using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

/// <summary>A hero in a picture: always the same one, in its idle animation.</summary>
sealed class StandingHero : Component
{
    [Authored] string hero = "";
    [Authored] AnimatedIconView icon = null!;

    /// <summary>Duration of the pop-in once the hero is loaded. 0: no pop-in.</summary>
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
