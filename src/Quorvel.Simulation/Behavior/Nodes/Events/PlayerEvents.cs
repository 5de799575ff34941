using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A unit kind of the player has another mana power-up level.</summary>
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

public sealed class OnSpellUsedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnSpellUsedNode(PlayerType);
}

/// <summary>Gives the id of the latest spell.</summary>
sealed class OnSpellUsedNode(PlayerType playerType)
    : PlayerEventNode<Action<PlayerId, string>, string>(playerType, PortId.SpellId), IValueProvider<string>
{
    public string GetValue(BehaviorTickData context) => GetState(context).Value ?? "";

    protected override Action<PlayerId, string> CreateHandler(BehaviorTickData context, State state) =>
        (_, spellId) => state.Trigger(spellId);

    protected override void Subscribe(PlayerEntity player, Action<PlayerId, string> handler) => player.OnSpellUsed += handler;
}

public sealed class OnHeroAbilityUsedDefinition : Definition
{
    public PlayerType PlayerType { get; init; }

    internal override Node CreateNode() => new OnHeroAbilityUsedNode(PlayerType);
}

/// <summary>Gives the id of the latest ability.</summary>
sealed class OnHeroAbilityUsedNode(PlayerType playerType)
    : PlayerEventNode<Action<string>, string>(playerType, PortId.HeroAbilityId), IValueProvider<string>
{
    public string GetValue(BehaviorTickData context) => GetState(context).Value ?? "";

    protected override Action<string> CreateHandler(BehaviorTickData context, State state) => state.Trigger;

    protected override void Subscribe(PlayerEntity player, Action<string> handler) => player.OnHeroAbilityUsed += handler;
}

/// <summary>On a player's own graphs: a power-up that the player has already gained a level.</summary>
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
