using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>
/// A player's mana: the start mana and every gain and payment of the battle. A multiplier raises only the gains that come after
/// it, and never a payment.
/// </summary>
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

    /// <summary>A gift of the battle itself. It counts from the next tick on, like every gain.</summary>
    public void Gain(SimulationFrame frame, Fix64 amount) =>
        AddModifierIfApplicable(new ValueModifier<Fix64>(frame.Tick, EntityId.Invalid, ModifierTag.Mana, amount));

    /// <summary>Takes effect at once, so that nobody spends the same mana twice within a tick. The caller has checked that there is enough.</summary>
    public void Pay(SimulationFrame frame, Fix64 price)
    {
        Gain(frame, -price);
        ApplyModifiers(frame);
    }

    public override EntityComponent Copy() => new ManaComponent(this);

    protected override Fix64 Compute(SimulationFrame frame)
    {
        // A long battle leaves thousands of gains and payments: the sum goes on where it stopped, and so do the statistics.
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
