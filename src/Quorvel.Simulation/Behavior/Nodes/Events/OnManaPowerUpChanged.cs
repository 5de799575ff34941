using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Triggered when the mana power-up level of one of the player's unit kinds changes.</summary>
public sealed class OnManaPowerUpChangedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnManaPowerUpChangedNode(PlayerType);
}

sealed class OnManaPowerUpChangedNode(PlayerType playerType) : PlayerEventNode<Action<PlayerId, string, int>, Nothing>(playerType)
{
    protected override Action<PlayerId, string, int> CreateHandler(BehaviorTickData context, State state) => (_, _, _) => state.Trigger();

    protected override void Subscribe(PlayerEntity player, Action<PlayerId, string, int> handler) => player.OnManaPowerUpChanged += handler;
}
