namespace Quorvel.Simulation;

/// <summary>A random path of the owner's board, which stays the same for an entity within a tick.</summary>
public sealed class GetRandomPathDefinition : Definition
{
    internal override Node CreateNode() => new GetRandomPathNode();
}

sealed class GetRandomPathNode() : ValueNode<byte>(PortId.PathId)
{
    public override byte GetValue(BehaviorTickData context) => (byte)context.RandomProvider.GetIntInRange(
        context.OwnPlayerId, context.OwnEntityId, context.Tick, 0, context.PositionProvider.GetPathCount(context.OwnPlayerId));
}
