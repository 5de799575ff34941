using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// The health of a player or monster: the full health minus all hits taken. A vulnerability also increases earlier hits while it lasts, so
/// health drops when it is added and recovers when it is removed. May be negative.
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

    /// <summary>Raised when health falls, with the fraction of the full health lost since the last report. Subscriptions last for one tick.</summary>
    public event Action<Fix64>? DamageTaken;

    public override ModifierTagSet SupportedModifierTags => Tags;

    public Fix64 NonNegativeValue => Fix64.Max(Fix64.Zero, Value);

    /// <summary>The health before the latest recomputation.</summary>
    [Transient]
    public Fix64 HealthLastUpdate { get; private set; }

    /// <summary>The lost fraction of the full health, as last reported.</summary>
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
        // A boss holds a thousand hits, so only new ones are subtracted while the vulnerability factor stays the same.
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
        // A full health of 0 counts as completely lost.
        var lost = BaseValue > Fix64.Zero
            ? Fix64.Clamp(Fix64.One - (NonNegativeValue / BaseValue), Fix64.Zero, Fix64.One)
            : Fix64.One;
        var delta = Fix64.Clamp(lost - DamageTakenOverall, Fix64.Zero, Fix64.One);
        DamageTakenOverall = lost;
        DamageTaken?.Invoke(delta);
    }
}
