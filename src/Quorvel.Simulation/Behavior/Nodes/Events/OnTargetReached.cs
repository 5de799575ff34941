using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Continues when a monster reaches the end of its path or a projectile its target.</summary>
public sealed class OnTargetReachedDefinition : Definition
{
    internal override Node CreateNode() => new OnTargetReachedNode();
}

sealed class OnTargetReachedNode : ControlNode
{
    protected override void Tick(BehaviorTickData context)
    {
        if (context.OwnEntity.GetExistingComponent<RelativePositionComponent>().Value >= Fix64.One)
            TickTargets(context);
        else
            TickSelfNextFrame(context);
    }
}
