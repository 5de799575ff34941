using Quorvel.Core;

namespace Quorvel.Simulation;

public interface IReadOnlyPathEffectEntity : IReadOnlyPathEntity;

/// <summary>An effect placed on a path, such as the area of a spell. Only its behaviours move it.</summary>
public sealed class PathEffectEntity : Entity<EntityData>, IReadOnlyPathEffectEntity
{
    [Transient]
    readonly RelativePositionComponent position;

    public PathEffectEntity(EntityData entityData, string behaviorId, BehaviorList behaviors, byte pathId) : base(entityData)
    {
        AddBehaviors(behaviorId, behaviors);
        PathId = pathId;
        BeginWith(position = new RelativePositionComponent(Fix64.Zero));
    }

    PathEffectEntity(PathEffectEntity source) : base(source)
    {
        PathId = source.PathId;
        position = GetComponent<RelativePositionComponent>()!;
    }

    public override EntityType EntityType => EntityType.PathEffect;

    public byte PathId { get; }
    public Fix64 Position => position.Value;
    public Fix64 PositionAtFrameStart => position.FrameStartValue;

    public override IEntity Copy() => new PathEffectEntity(this);
}
