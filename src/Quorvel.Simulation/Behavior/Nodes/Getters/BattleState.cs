using Quorvel.Data;

namespace Quorvel.Simulation;

// Short questions about the battle around the entity.

public sealed class GetCurrentTickDefinition : Definition
{
    internal override Node CreateNode() => new GetCurrentTickNode();
}

sealed class GetCurrentTickNode() : ValueNode<uint>(PortId.CurrentTick)
{
    public override uint GetValue(BehaviorTickData context) => context.Tick;
}

/// <summary>0 until the first wave has started.</summary>
public sealed class GetCurrentWaveDefinition : Definition
{
    internal override Node CreateNode() => new GetCurrentWaveNode();
}

sealed class GetCurrentWaveNode() : ValueNode<int>(PortId.Int)
{
    public override int GetValue(BehaviorTickData context) => (int)context.State.GetCurrentWave();
}

public sealed class IsBossPhaseDefinition : Definition
{
    internal override Node CreateNode() => new IsBossPhaseNode();
}

sealed class IsBossPhaseNode() : ValueNode<bool>(PortId.Bool)
{
    public override bool GetValue(BehaviorTickData context) => context.State.IsBossPhaseActive();
}

public sealed class IsPvEDefinition : Definition
{
    internal override Node CreateNode() => new IsPvENode();
}

sealed class IsPvENode() : ValueNode<bool>(PortId.Bool)
{
    public override bool GetValue(BehaviorTickData context) => context.BattleDataProvider.IsPveBattle();
}

/// <summary>Whether a player faces a living boss: the linked player, else the own one or another.</summary>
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
