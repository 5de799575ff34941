namespace Quorvel.ItemAnimation;

/// <summary>Acts once when it starts, then ends immediately.</summary>
public abstract class AbstractAnimationStepSingleShot : AbstractAnimationStep
{
    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return false;
    }
}
