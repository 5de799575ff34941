using Quorvel.Data;

namespace Quorvel.Simulation;

public sealed class OnSpellUsedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnSpellUsedNode(PlayerType);
}

/// <summary>Outputs the id of the latest spell.</summary>
sealed class OnSpellUsedNode(PlayerType playerType)
    : PlayerEventNode<Action<PlayerId, string>, string>(playerType, PortId.SpellId), IValueProvider<string>
{
    public string GetValue(BehaviorTickData context) => GetState(context).Value ?? "";

    protected override Action<PlayerId, string> CreateHandler(BehaviorTickData context, State state) =>
        (_, spellId) => state.Trigger(spellId);

    protected override void Subscribe(PlayerEntity player, Action<PlayerId, string> handler) => player.OnSpellUsed += handler;
}
