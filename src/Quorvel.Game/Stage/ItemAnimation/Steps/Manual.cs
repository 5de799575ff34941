using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Leaves the item to code, until that calls <see cref="SetFinished"/>. Consumes no time.</summary>
public sealed class Manual : AbstractAnimationStep
{
    bool finished;
    TargetItem? target;

    /// <summary>Report an arrival at the target when the step ends.</summary>
    [Authored] public bool InformArrivedAtTarget { get; set; }

    /// <summary>Allows code to call <see cref="SetFinished"/> before the step has started.</summary>
    [Authored] public bool ResetOnStopInsteadOfStart { get; set; }

    public Vector3 Position { set => Transform.Position = value; }
    public Quaternion Rotation { set => Transform.Rotation = value; }
    public Vector3 Scale { set => Transform.LocalScale = value; }

    public void SetTransformation(Vector3 position, Quaternion rotation, Vector3 scale) => (Position, Rotation, Scale) = (position, rotation, scale);

    public void SetFinished() => finished = true;

    public override void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        base.OnSetActive(container, targetId, order);
        if (InformArrivedAtTarget) target = TargetManager.FindTarget(TargetId);
    }

    protected override void OnStartAnimation()
    {
        if (!ResetOnStopInsteadOfStart) finished = false;
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        if (finished) InformArrived();
        return !finished;
    }

    protected override void OnStopAnimation()
    {
        InformArrived();
        if (ResetOnStopInsteadOfStart) finished = false;
    }

    public override void OnSetInactive()
    {
        base.OnSetInactive();
        InformArrived();
    }

    void InformArrived() => Arrival.Inform(ref target, Container);
}
