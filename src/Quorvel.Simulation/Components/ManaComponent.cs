using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A player's mana: the initial mana plus all gains minus all payments. A multiplier only applies to later gains, never to payments.</summary>
public sealed class ManaComponent : ValuesComponent
{
    static readonly ModifierTagSet Tags = new(ModifierTag.Mana, ModifierTag.ManaMultiplier);

    readonly PlayerId playerId;

    [Transient]
    Fix64 appliedMultiplier = Fix64.One;

    public ManaComponent(Fix64 baseValue, PlayerId playerId) : base(baseValue) => this.playerId = playerId;

    ManaComponent(ManaComponent source) : base(source)
    {
        playerId = source.playerId;
        appliedMultiplier = source.appliedMultiplier;
    }

    public override ModifierTagSet SupportedModifierTags => Tags;

    /// <summary>Adds mana that comes from no entity. Like every gain, it counts from the next recomputation on.</summary>
    public void Gain(SimulationFrame frame, Fix64 amount) =>
        AddModifierIfApplicable(new ValueModifier<Fix64>(frame.Tick, EntityId.Invalid, ModifierTag.Mana, amount));

    /// <summary>Takes effect immediately, so that mana cannot be spent twice within a tick. The caller checks that there is enough.</summary>
    public void Pay(SimulationFrame frame, Fix64 price)
    {
        Gain(frame, -price);
        ApplyModifiers(frame);
    }

    public override EntityComponent Copy() => new ManaComponent(this);

    protected override Fix64 Compute(SimulationFrame frame)
    {
        // A long battle has thousands of gains and payments, so the sum and the statistics are updated incrementally.
        var stats = frame.State.BattleStats.GetStatsForPlayer(playerId);
        var mana = Value;
        if (AppliedModifiers < 0)
        {
            mana = BaseValue;
            appliedMultiplier = Fix64.One;
            stats.ResetTrackedMana(BaseValue);
        }

        for (var i = Math.Max(AppliedModifiers, 0); i < ModifierList.Count; i++)
        {
            var amount = GetAmount(ModifierList[i]);
            if (ModifierList[i].Tag == ModifierTag.ManaMultiplier)
            {
                appliedMultiplier += amount;
                continue;
            }

            if (amount > Fix64.Zero)
                amount = Fix64.MultiplyUnchecked(amount, appliedMultiplier);
            mana += amount;
            stats.AddMana(amount);
        }

        return mana;
    }

    static Fix64 GetAmount(Modifier modifier) => modifier switch
    {
        ValueModifier<Fix64> exact => exact.Value,
        ValueModifier<int> whole => whole.Value,
        _ => Fix64.Zero,
    };
}
