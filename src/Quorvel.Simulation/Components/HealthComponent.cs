using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// The health of a player or a monster: the full health less every hit it holds. What makes it vulnerable now weighs on all of
/// them, so health falls at once when a vulnerability comes and returns when it goes. It may fall below zero.
/// </summary>
public sealed class HealthComponent : ValuesComponent
{
    static readonly ModifierTagSet Tags = new(ModifierTag.Damage, ModifierTag.Vulnerable);

    [Transient]
    Fix64 appliedFactor = Fix64.One;

    public HealthComponent(Fix64 baseValue) : base(baseValue) => HealthLastUpdate = baseValue;

    HealthComponent(HealthComponent source) : base(source)
    {
        HealthLastUpdate = source.Value;
        DamageTakenOverall = source.DamageTakenOverall;
        appliedFactor = source.appliedFactor;
    }

    /// <summary>Raised when health fell, with the share of the full health lost since the last time. Subscribers stay for one tick.</summary>
    public event Action<Fix64>? DamageTaken;

    public override ModifierTagSet SupportedModifierTags => Tags;

    public Fix64 NonNegativeValue => Fix64.Max(Fix64.Zero, Value);

    /// <summary>The health before the latest recomputation.</summary>
    [Transient]
    public Fix64 HealthLastUpdate { get; private set; }

    /// <summary>The share of the full health lost, as last reported.</summary>
    public Fix64 DamageTakenOverall { get; private set; }

    public bool HasTakenDamage => DamageTakenOverall != Fix64.Zero;

    public override void ApplyModifiers(SimulationFrame frame)
    {
        HealthLastUpdate = Value;
        base.ApplyModifiers(frame);
        if (Value < HealthLastUpdate)
            ReportDamage();
    }

    public override void OnFrameComplete() => DamageTaken = null;

    public override EntityComponent Copy() => new HealthComponent(this);

    protected override Fix64 Compute(SimulationFrame frame)
    {
        // A boss holds a thousand hits: only the new ones are counted as long as the old ones weigh the same.
        var first = Math.Max(AppliedModifiers, 0);
        var factor = GetVulnerabilityDebuffFactor(first > 0 ? appliedFactor : Fix64.One, first);
        if (factor != appliedFactor)
            first = 0;

        var health = first > 0 ? Value : BaseValue;
        for (var i = first; i < ModifierList.Count; i++)
        {
            if (ModifierList[i] is not DamageValueModifier { Tag: ModifierTag.Damage } hit)
                continue;

            hit.FinalDamage = hit.Value * factor;
            health -= hit.FinalDamage;
        }

        appliedFactor = factor;
        return health;
    }

    Fix64 GetVulnerabilityDebuffFactor(Fix64 factor, int first)
    {
        for (var i = first; i < ModifierList.Count; i++)
        {
            if (ModifierList[i] is ValueModifier<Fix64> { Tag: ModifierTag.Vulnerable } modifier)
                factor += modifier.Value;
        }

        return factor;
    }

    void ReportDamage()
    {
        // Without any health to lose, all of it is lost.
        var lost = BaseValue > Fix64.Zero
            ? Fix64.Clamp(Fix64.One - (NonNegativeValue / BaseValue), Fix64.Zero, Fix64.One)
            : Fix64.One;
        var delta = Fix64.Clamp(lost - DamageTakenOverall, Fix64.Zero, Fix64.One);
        DamageTakenOverall = lost;
        DamageTaken?.Invoke(delta);
    }
}
