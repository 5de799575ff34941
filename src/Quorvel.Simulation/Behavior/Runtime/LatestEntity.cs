namespace Quorvel.Simulation;

/// <summary>The entity that a node outputs. Stored by id, because copying the battle for a rollback also copies its entities.</summary>
sealed class LatestEntity : NodeState
{
    public EntityId Id { get; set; } = EntityId.Invalid;

    public override NodeState Copy() => new LatestEntity { Id = Id };
}
