namespace Quorvel.Simulation;

/// <summary>Notifies the views that a player's shield was added or removed. Must run exactly once per change, because views toggle their state.</summary>
public sealed class OnPowerUpShieldChangedDefinition : Definition
{
    internal override Node CreateNode() => new OnPowerUpShieldChangedNode();
}

sealed class OnPowerUpShieldChangedNode : ActionNode
{
    readonly Input<EntityId> entityId = new(PortId.EntityId);
    readonly Input<string> sourceDefinitionId = new(PortId.SourceDefinitionId);

    public override Input[] Inputs => [entityId, sourceDefinitionId];

    protected override void Act(BehaviorTickData context)
    {
        var playerId = entityId.Read(context).PlayerId;
        var player = context.GetPlayer(playerId) ?? throw new InvalidOperationException($"There is no player {playerId}.");
        context.State.AddSimulationMessage(
            new SimulationMessages.PowerUpShieldChangedMessage(player.OwnerId, sourceDefinitionId.Read(context)));
    }
}
