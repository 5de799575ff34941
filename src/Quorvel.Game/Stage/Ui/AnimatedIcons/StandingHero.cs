using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

/// <summary>A hero of a picture: always the same one, and always at ease.</summary>
sealed class StandingHero : Component
{
    [Authored] string hero = "";
    [Authored] AnimatedIconView icon = null!;

    protected override void OnEnabled() => icon.LoadAndPlayUnit(hero, Animations.UnitAnimations.Idle, showBackground: false);
}
