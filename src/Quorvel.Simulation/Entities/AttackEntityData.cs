using Quorvel.Core;

namespace Quorvel.Simulation;

public enum AttackTargetType : byte
{
    Entity = 0,
    PathPosition = 1,
    None = 2,
}

/// <summary>The data of an entity that attacks a target.</summary>
public abstract class AttackEntityData : EntityData
{
    protected AttackEntityData(EntityId entityId, uint createdAt, string definitionId) : base(entityId, createdAt, definitionId, false)
    {
    }

    protected AttackEntityData(AttackEntityData source) : base(source) => TakeAim(source);

    public AttackTargetType AttackTargetType { get; set; } = AttackTargetType.None;
    public EntityId TargetEntityId { get; set; } = EntityId.Invalid;

    /// <summary>From 0 at the start of the path to 1 at its end.</summary>
    public Fix64 TargetPosition { get; set; }

    public byte PathId { get; set; }

    protected void TakeAim(AttackEntityData source)
    {
        AttackTargetType = source.AttackTargetType;
        TargetEntityId = source.TargetEntityId;
        TargetPosition = source.TargetPosition;
        PathId = source.PathId;
    }
}
