using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A component whose value is computed from a base value and modifiers.</summary>
public abstract class ValuesComponent : EntityComponent, IReadOnlyValueComponent<Fix64>
{
    Fix64 value;

    protected ValuesComponent(Fix64 baseValue)
    {
        BaseValue = baseValue;
        value = baseValue;
    }

    protected ValuesComponent(ValuesComponent source) : base(source)
    {
        BaseValue = source.BaseValue;
        value = source.value;
    }

    /// <summary>The value without modifiers.</summary>
    public Fix64 BaseValue { get; }

    /// <summary>A value set directly lasts until the next recomputation.</summary>
    public Fix64 Value
    {
        get => value;
        set
        {
            this.value = value;
            MarkChanged();
        }
    }

    public override void ApplyModifiers(SimulationFrame frame)
    {
        if (IsUpToDate)
            return;

        value = Compute(frame);
        MarkApplied();
    }

    protected abstract Fix64 Compute(SimulationFrame frame);
}
