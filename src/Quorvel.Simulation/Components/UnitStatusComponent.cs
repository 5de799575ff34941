namespace Quorvel.Simulation;

/// <summary>Holds the status modifiers of a unit: petrified and ascended. It has no value of its own.</summary>
public sealed class UnitStatusComponent : EntityComponent
{
    static readonly ModifierTagSet SupportedModifiers = new(ModifierTag.Petrify, ModifierTag.Ascended1, ModifierTag.Ascended2);

    public UnitStatusComponent()
    {
    }

    UnitStatusComponent(UnitStatusComponent source) : base(source)
    {
    }

    public override ModifierTagSet SupportedModifierTags => SupportedModifiers;

    public override EntityComponent Copy() => new UnitStatusComponent(this);
}
