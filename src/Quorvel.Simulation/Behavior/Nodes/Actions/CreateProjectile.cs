using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Determines the type and speed of a projectile.</summary>
public sealed class CreateProjectileDefinition : Definition
{
    internal override Node CreateNode() => new CreateProjectileNode();
}

sealed class CreateProjectileNode() : ValueNode<CreateProjectileNode>(PortId.Projectile)
{
    readonly Input<Fix64> speed = new(PortId.Speed);
    readonly Input<string> behaviorId = new(PortId.BehaviorId);

    public override Input[] Inputs => [speed, behaviorId];

    public override CreateProjectileNode GetValue(BehaviorTickData context) => this;

    /// <summary>Creates the projectile. It acts on behalf of the same entity as this behaviour, with a copy of its current data.</summary>
    public ProjectileEntity GetProjectileInstance(
        BehaviorTickData context, AttackTargetType targetType, Fix64 targetPosition, byte pathId, IEntity? target)
    {
        var definitionId = behaviorId.Read(context);
        return EntityFactory.CreateProjectileEntity(
            context.BattleDataProvider,
            context.State.CreateEntityId(context.OwnPlayerId),
            context.Tick,
            definitionId,
            context.EntityData ?? throw new InvalidOperationException("The behaviour does not act for an entity that could shoot."),
            targetType,
            targetEntity: target,
            targetPosition,
            pathId,
            speed: speed.Read(context));
    }
}
