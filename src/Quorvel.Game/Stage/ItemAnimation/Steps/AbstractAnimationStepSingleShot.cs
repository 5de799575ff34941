namespace Quorvel.ItemAnimation;

/// <summary>Does its work when it starts, and ends at once.</summary>
public abstract class AbstractAnimationStepSingleShot : AbstractAnimationStep
{
    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return false;
    }
}
