using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>An entity's position on its path, from 0 at the start to 1 at the end. Modifiers do not affect it.</summary>
public sealed class RelativePositionComponent : EntityComponent, IReadOnlyValueComponent<Fix64>
{
    Fix64 valueInternal;

    /// <summary>The initial position is not clamped to the path; later ones are.</summary>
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

    /// <summary>The position at the start of the tick, from which views interpolate to <see cref="Value"/>.</summary>
    public Fix64 FrameStartValue { get; set; }

    public override void PreApplyModifiers() => FrameStartValue = valueInternal;

    public override EntityComponent Copy() => new RelativePositionComponent(this);
}
