namespace Quorvel.Simulation;

/// <summary>Triggered when a power-up that the player already has gains a level. Only for graphs that run on players.</summary>
public sealed class OnPowerUpLevelChangedDefinition : Definition
{
    public string PowerUpDefinitionId { get; init; } = "";

    internal override Node CreateNode() => new OnPowerUpLevelChangedNode(PowerUpDefinitionId);
}

sealed class OnPowerUpLevelChangedNode(string powerUpDefinitionId) : EventNode<Action<string>, Nothing>
{
    protected override Action<string> CreateHandler(BehaviorTickData context, State state) => powerUpId =>
    {
        if (powerUpId == powerUpDefinitionId)
            state.Trigger();
    };

    protected override void Subscribe(BehaviorTickData context, Action<string> handler) =>
        ((PlayerEntity)context.OwnEntity).OnPowerUpLevelChanged += handler;
}
