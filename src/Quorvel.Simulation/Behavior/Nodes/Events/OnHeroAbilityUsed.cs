namespace Quorvel.Simulation;

public sealed class OnHeroAbilityUsedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnHeroAbilityUsedNode(PlayerType);
}

/// <summary>Outputs the id of the latest ability.</summary>
sealed class OnHeroAbilityUsedNode(PlayerType playerType)
    : PlayerEventNode<Action<string>, string>(playerType, PortId.HeroAbilityId), IValueProvider<string>
{
    public string GetValue(BehaviorTickData context) => GetState(context).Value ?? "";

    protected override Action<string> CreateHandler(BehaviorTickData context, State state) => state.Trigger;

    protected override void Subscribe(PlayerEntity player, Action<string> handler) => player.OnHeroAbilityUsed += handler;
}
