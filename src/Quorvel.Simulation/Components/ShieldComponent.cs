using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// What a player's shield can still take. Order counts: a hit that came before the shield is absorbed by nothing, one that came
/// after eats into it.
/// </summary>
public sealed class ShieldComponent : ValuesComponent
{
    static readonly ModifierTagSet Tags = new(ModifierTag.Damage, ModifierTag.BossShield, ModifierTag.MonsterShield);

    public ShieldComponent(Fix64 baseValue) : base(baseValue)
    {
    }

    ShieldComponent(ShieldComponent source) : base(source)
    {
    }

    public override ModifierTagSet SupportedModifierTags => Tags;

    public override EntityComponent Copy() => new ShieldComponent(this);

    protected override Fix64 Compute(SimulationFrame frame)
    {
        var shield = BaseValue;
        for (var i = 0; i < ModifierList.Count; i++)
        {
            // A modifier without an amount ends the sum; the shield keeps what the earlier ones made of it.
            if (ModifierList[i] is not ValueModifier<Fix64> modifier)
                return shield;

            shield = Fix64.Max(Fix64.Zero, modifier.Tag == ModifierTag.Damage ? shield - modifier.Value : shield + modifier.Value);
        }

        return shield;
    }
}
