using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A hero's morale. Unlike other values it accumulates: every modifier adds its amount in each tick, up to the maximum. Using the hero's ability resets it to 0.</summary>
public sealed class MoraleComponent : EntityComponent, IReadOnlyValueComponent<Fix64>
{
    static readonly ModifierTagSet SupportedModifiers = new(ModifierTag.Morale);

    public MoraleComponent(Fix64 value, Fix64 maxValue)
    {
        Value = value;
        MaxValue = maxValue;
    }

    MoraleComponent(MoraleComponent source) : base(source)
    {
        Value = source.Value;
        MaxValue = source.MaxValue;
    }

    public override ModifierTagSet SupportedModifierTags => SupportedModifiers;

    public Fix64 Value { get; set; }
    public Fix64 MaxValue { get; }

    public override void ApplyModifiers(SimulationFrame frame)
    {
        for (var i = 0; i < ModifierList.Count; i++)
        {
            if (TryGetValue(ModifierList[i], out var amount))
                Value = Fix64.Max(Fix64.Zero, Fix64.Min(MaxValue, Value + amount));
        }
    }

    public override EntityComponent Copy() => new MoraleComponent(this);
}
