namespace Quorvel.Simulation;

/// <summary>Holds the damage-over-time modifiers of an entity for behaviour graphs to query. It has no value of its own.</summary>
public sealed class DamageOverTimeComponent : EntityComponent
{
    static readonly ModifierTagSet Tags = new(ModifierTag.DamageOverTime);

    public DamageOverTimeComponent()
    {
    }

    DamageOverTimeComponent(DamageOverTimeComponent source) : base(source)
    {
    }

    public override ModifierTagSet SupportedModifierTags => Tags;

    public override EntityComponent Copy() => new DamageOverTimeComponent(this);
}
