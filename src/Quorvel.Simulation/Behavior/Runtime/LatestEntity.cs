namespace Quorvel.Simulation;

/// <summary>
/// The entity that a node gives to those behind it. Remembered by its id: a battle is copied in order to be rolled back, and then the
/// object of yesterday is no part of it any more.
/// </summary>
sealed class LatestEntity : NodeState
{
    public EntityId Id { get; set; } = EntityId.Invalid;

    public override NodeState Copy() => new LatestEntity { Id = Id };
}
