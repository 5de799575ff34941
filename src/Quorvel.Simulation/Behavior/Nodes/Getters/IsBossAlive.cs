using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Whether a boss is alive on the linked player's board or, without a link, on the owner's board (Self) or another one.</summary>
public sealed class IsBossAliveDefinition : Definition
{
    public Target Player { get; init; }

    internal override Node CreateNode() => new IsBossAliveNode(Player);
}

sealed class IsBossAliveNode(Target player) : ValueNode<bool>(PortId.Bool)
{
    readonly Input<EntityId> entityId = new(PortId.EntityId);

    public override Input[] Inputs => [entityId];

    public override bool GetValue(BehaviorTickData context) =>
        entityId.IsLinked
            ? HasBoss(context, entityId.Read(context).PlayerId, true)
            : HasBoss(context, context.OwnPlayerId, player == Target.Self);

    static bool HasBoss(BehaviorTickData context, PlayerId playerId, bool isOwner)
    {
        foreach (var monster in context.State.Monsters)
        {
            if (monster.IsBoss && (monster.OwnerId == playerId) == isOwner)
                return true;
        }

        return false;
    }
}
