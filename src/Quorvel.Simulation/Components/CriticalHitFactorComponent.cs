using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The damage multiplier of a unit's critical hits.</summary>
public sealed class CriticalHitFactorComponent : ValuesComponent
{
    static readonly ModifierTagSet ModifierTags = new(ModifierTag.CriticalHitFactor);

    public CriticalHitFactorComponent(Fix64 baseValue) : base(baseValue)
    {
    }

    CriticalHitFactorComponent(CriticalHitFactorComponent source) : base(source)
    {
    }

    public override ModifierTagSet SupportedModifierTags => ModifierTags;

    public override EntityComponent Copy() => new CriticalHitFactorComponent(this);

    protected override Fix64 Compute(SimulationFrame frame) =>
        BaseValue * (Fix64.One + GetModifierValue(ModifierTag.CriticalHitFactor));
}
