using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Units;

/// <summary>A hero in a cutscene that plays random animations.</summary>
public sealed class CutsceneUnitView : Component
{
    const int Nothing = -1;

    [AuthoredType("CutsceneUnitState")]
    public sealed class UnitState
    {
        [Authored] public Animations.UnitAnimations Animation { get; private set; }

        /// <summary>The animation's weight relative to the others.</summary>
        [Authored] public int Chance { get; private set; } = 1;

        /// <summary>In seconds.</summary>
        [Authored] public float Duration { get; private set; } = 1;
    }

    [Authored(From = Search.Children)] Animator animator = null!;
    [Authored] List<UnitState> animations = [];

    float currentAnimationRestTime;
    int currentAnimationIndex = Nothing;

    protected override void OnUpdate(float dt)
    {
        if (currentAnimationIndex != Nothing)
        {
            currentAnimationRestTime -= dt;
            if (currentAnimationRestTime > 0)
                return;
        }

        currentAnimationIndex = Pick();
        if (currentAnimationIndex == Nothing)
            return;
        currentAnimationRestTime = animations[currentAnimationIndex].Duration;
        Animations.Play(animator, (int)animations[currentAnimationIndex].Animation);
    }

    int Pick()
    {
        int total = 0;
        foreach (var state in animations)
            total += state.Chance;
        int chosen = Rnd.Range(0, Math.Max(1, total));
        for (int i = 0; i < animations.Count; i++)
        {
            chosen -= animations[i].Chance;
            if (chosen < 0)
                return i;
        }

        return Nothing;
    }
}
