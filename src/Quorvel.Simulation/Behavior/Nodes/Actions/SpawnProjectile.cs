using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>What kind of projectile flies, and how fast.</summary>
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

    /// <summary>It hits on behalf of the entity that the behaviour acts for, with the numbers that entity has now.</summary>
    public ProjectileEntity GetProjectileInstance(
        BehaviorTickData context, AttackTargetType targetType, Fix64 targetPosition, byte pathId, IEntity? target)
    {
        var definitionId = behaviorId.Read(context);
        return EntityFactory.CreateProjectileEntity(
            context.BattleDataProvider,
            context.State.CreateEntityId(context.OwnPlayerId),
            context.Tick,
            definitionId,
            context.EntityData ?? throw new InvalidOperationException("The behaviour acts for no entity that could shoot."),
            targetType,
            target,
            targetPosition,
            pathId,
            speed.Read(context));
    }
}

/// <summary>Shoots at every entity of a list, or at the place on a path that the unit aims at.</summary>
public sealed class SpawnProjectileDefinition : Definition
{
    public AttackTargetType TargetType { get; init; }

    internal override Node CreateNode() => new SpawnProjectileNode(TargetType);
}

sealed class SpawnProjectileNode(AttackTargetType targetType) : ActionNode
{
    readonly Input<List<IEntity>> entities = new(PortId.Entities);
    readonly Input<CreateProjectileNode> projectile = new(PortId.Projectile);

    public override Input[] Inputs => [entities, projectile];

    protected override void Act(BehaviorTickData context)
    {
        switch (targetType)
        {
            case AttackTargetType.Entity:
                foreach (var target in entities.Read(context))
                    Shoot(context, -1, 0, target);
                break;
            case AttackTargetType.PathPosition:
                var unit = (UnitEntity)context.OwnEntity;
                Shoot(context, unit.AttackPosition, unit.AttackPathId, null);
                break;
            default:
                throw new InvalidOperationException($"Nothing can be shot at {targetType}.");
        }
    }

    void Shoot(BehaviorTickData context, Fix64 targetPosition, byte pathId, IEntity? target) =>
        context.State.AddEntity(projectile.Read(context).GetProjectileInstance(context, targetType, targetPosition, pathId, target));
}
