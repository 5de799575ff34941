namespace Quorvel.Simulation;

public sealed class PlayerEntityDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new PlayerEntityNode(PlayerType);
}

sealed class PlayerEntityNode(PlayerType playerType)
    : Node(PortId.Entity, PortId.EntityId), IValueProvider<IEntity?>, IValueProvider<EntityId>
{
    public IEntity? GetValue(BehaviorTickData context) => context.GetPlayer(playerType);

    EntityId IValueProvider<EntityId>.GetValue(BehaviorTickData context) =>
        GetValue(context)?.EntityId ?? throw new InvalidOperationException($"There is no {playerType} player.");
}
