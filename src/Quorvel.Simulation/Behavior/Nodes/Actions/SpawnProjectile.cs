using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Shoots a projectile at every entity of a list, or at the path position that the unit targets.</summary>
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
                throw new InvalidOperationException($"Projectiles cannot be shot at {targetType}.");
        }
    }

    void Shoot(BehaviorTickData context, Fix64 targetPosition, byte pathId, IEntity? target) =>
        context.State.AddEntity(projectile.Read(context).GetProjectileInstance(context, targetType, targetPosition, pathId, target));
}
