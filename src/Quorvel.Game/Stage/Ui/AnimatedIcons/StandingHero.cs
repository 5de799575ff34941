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
        if (secondsToAppear > 0)
        {
            Transform.LocalScale = Vector3.Zero;
            icon.OnAssetLoaded = () => Transform.PopInScale(secondsToAppear, overshoot: 2).Unscaled();
        }

        icon.LoadAndPlayUnit(hero, Animations.UnitAnimations.Idle, showBackground: false);
    }
}
