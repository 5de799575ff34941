using Quorvel.Data;

namespace Quorvel.Simulation;

public sealed class UseSpellAction(PlayerId playerId, uint tick, string spellDefinitionId) : PlayerAction(playerId, tick)
{
    public string SpellDefinitionId { get; } = spellDefinitionId;

    public override PlayerAction Copy() => new UseSpellAction(PlayerId, Tick, SpellDefinitionId);

    protected override int CompareToSameKind(PlayerAction other) =>
        string.CompareOrdinal(SpellDefinitionId, ((UseSpellAction)other).SpellDefinitionId);
}

public sealed class UseHeroAbilityAction(PlayerId playerId, uint tick) : PlayerAction(playerId, tick)
{
    public override PlayerAction Copy() => new UseHeroAbilityAction(PlayerId, Tick);
}

public sealed class SkipWarmupAction(PlayerId playerId, int buttonIndex, uint tick) : PlayerAction(playerId, tick)
{
    /// <summary>The skip button that the player pressed, where the mana animation starts.</summary>
    public int ButtonIndex { get; } = buttonIndex;

    public override PlayerAction Copy() => new SkipWarmupAction(PlayerId, ButtonIndex, Tick);

    protected override int CompareRest(PlayerAction other) => ButtonIndex.CompareTo(((SkipWarmupAction)other).ButtonIndex);
}

public sealed class SurrenderAction(PlayerId playerId, uint tick) : PlayerAction(playerId, tick)
{
    public override PlayerAction Copy() => new SurrenderAction(PlayerId, Tick);
}
