using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>How far along its path a thing is: 0 at the start, 1 at the end. Its owner moves it; no modifier does.</summary>
public sealed class RelativePositionComponent : EntityComponent, IReadOnlyValueComponent<Fix64>
{
    Fix64 valueInternal;

    /// <summary>The position is taken as it is; from the first step on it stays on the path.</summary>
    public RelativePositionComponent(Fix64 position) => valueInternal = position;

    RelativePositionComponent(RelativePositionComponent source) : base(source)
    {
        valueInternal = source.valueInternal;
        FrameStartValue = source.FrameStartValue;
    }

    public override ModifierTagSet SupportedModifierTags => default;

    public Fix64 Value
    {
        get => valueInternal;
        set => valueInternal = Fix64.Clamp(value, Fix64.Zero, Fix64.One);
    }

    /// <summary>The position at the start of the tick: a view moves smoothly from here to <see cref="Value"/>.</summary>
    public Fix64 FrameStartValue { get; set; }

    public override void PreApplyModifiers() => FrameStartValue = valueInternal;

    public override EntityComponent Copy() => new RelativePositionComponent(this);
}
