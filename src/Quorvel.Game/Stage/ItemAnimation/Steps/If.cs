using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Plays one of two steps.</summary>
public abstract class AbstractAnimationStepIf : AbstractAnimationStep
{
    AbstractAnimationStep? branch;

    [Authored] public AbstractAnimationStep? Then { get; set; }
    [Authored] public AbstractAnimationStep? Else { get; set; }

    public abstract bool Condition { get; set; }

    public override IReadOnlyList<AbstractAnimationStep> Children =>
        field ??= [.. new[] { Then, Else }.OfType<AbstractAnimationStep>()];

    protected override void OnStartAnimation()
    {
        branch = Condition ? Then : Else;
        branch?.Play(Transform, this);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return branch != null && branch.Animate(delta, out rest);
    }
}

/// <summary>A condition that code sets before the step plays.</summary>
public sealed class If : AbstractAnimationStepIf
{
    [Authored] public bool IsTrue { get; set; }

    /// <summary>Resets the condition after each run, so that code has to set it again.</summary>
    [Authored] public bool SetToFalseOnStop { get; set; }

    public override bool Condition { get => IsTrue; set => IsTrue = value; }

    protected override void OnStopAnimation()
    {
        if (SetToFalseOnStop) IsTrue = false;
    }
}
