using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The animation states of all characters. The values must match the conditions in the animator controllers.</summary>
public static class Animations
{
    public const string MainControlVariableName = "AnimationState";
    public const string IsMovingVariableName = "IsMoving";

    /// <summary>Idle for everything except monsters, which have a separate value for it.</summary>
    public const int DefaultState = 0;

    public static readonly int MainControlVariable = Animator.Id(MainControlVariableName);
    public static readonly int IsMovingVariable = Animator.Id(IsMovingVariableName);

    public enum UnitAnimations
    {
        Idle = 0, Shoot = 10, Spawn = 20, Merge = 30, ManaUpgrade = 40, Ability = 50, Ability2 = 60, Celebration = 70, Walk = 80, Sad = 90,
    }

    public enum MonsterAnimations { Default = 0, Hit = 10, Ability = 20, Die = 30, Ability2 = 40, Idle = 50 }
    public enum PathEffectAnimations { Idle = 0, Spawn = 10, Ability = 20, Die = 30 }
    public enum AnimatedIconAnimations { Idle = 0, Attack = 10, Talk = 20, Reveal = 30, Walk = 40, Sad = 50 }

    public static void Play(Animator? animator, UnitAnimations animation) => Play(animator, (int)animation);
    public static void Play(Animator? animator, MonsterAnimations animation) => Play(animator, (int)animation);
    public static void Play(Animator? animator, PathEffectAnimations animation) => Play(animator, (int)animation);
    public static void Play(Animator? animator, AnimatedIconAnimations animation) => Play(animator, (int)animation);
    public static void PlayDefault(Animator? animator) => Play(animator, DefaultState);

    /// <summary>Does nothing without an animator.</summary>
    public static void Play(Animator? animator, int animation) => animator.Alive()?.SetInteger(MainControlVariable, animation);
}
