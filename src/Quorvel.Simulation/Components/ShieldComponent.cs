using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The damage that a player's shield can still absorb. Order matters: damage only reduces shields that were added before it.</summary>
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
            // A modifier without a value ends the computation, and later ones are ignored.
            if (ModifierList[i] is not ValueModifier<Fix64> modifier)
                return shield;

            shield = Fix64.Max(Fix64.Zero, modifier.Tag == ModifierTag.Damage ? shield - modifier.Value : shield + modifier.Value);
        }

        return shield;
    }
}
