namespace Quorvel.Simulation;

/// <summary>Holds what burns and poisons an entity, so that behaviour graphs find it. It has no value of its own.</summary>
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
