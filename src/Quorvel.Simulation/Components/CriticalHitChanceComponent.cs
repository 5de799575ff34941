using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A unit's chance of a critical hit, at most 1.</summary>
public sealed class CriticalHitChanceComponent : ValuesComponent
{
    static readonly ModifierTagSet ModifierTags = new(ModifierTag.CriticalHitChance);

    public CriticalHitChanceComponent(Fix64 baseValue) : base(baseValue)
    {
    }

    CriticalHitChanceComponent(CriticalHitChanceComponent source) : base(source)
    {
    }

    public override ModifierTagSet SupportedModifierTags => ModifierTags;

    public override EntityComponent Copy() => new CriticalHitChanceComponent(this);

    protected override Fix64 Compute(SimulationFrame frame) =>
        Fix64.Min(BaseValue + GetModifierValue(ModifierTag.CriticalHitChance), Fix64.One);
}
