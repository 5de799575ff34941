namespace Quorvel.Simulation;

/// <summary>One of the own board's paths; the same for every question of an entity within a tick.</summary>
public sealed class GetRandomPathDefinition : Definition
{
    internal override Node CreateNode() => new GetRandomPathNode();
}

sealed class GetRandomPathNode() : ValueNode<byte>(PortId.PathId)
{
    public override byte GetValue(BehaviorTickData context) => (byte)context.RandomProvider.GetIntInRange(
        context.OwnPlayerId, context.OwnEntityId, context.Tick, 0, context.PositionProvider.GetPathCount(context.OwnPlayerId));
}
