using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The factor and the bonus that modifiers apply to a unit's damage.</summary>
public sealed class AttackDamageModifierComponent : EntityComponent
{
    static readonly ModifierTagSet ModifierTags = new(ModifierTag.AttackDamageRelative, ModifierTag.AttackDamageAbsolute);

    Fix64 relativeModifier = Fix64.One;
    Fix64 absoluteModifier = Fix64.Zero;

    public AttackDamageModifierComponent()
    {
    }

    AttackDamageModifierComponent(AttackDamageModifierComponent source) : base(source)
    {
        relativeModifier = source.relativeModifier;
        absoluteModifier = source.absoluteModifier;
    }

    /// <summary>Raised when a recomputation changes either value. Subscriptions last for one tick.</summary>
    public event Action? AttackDamageChanged;

    public override ModifierTagSet SupportedModifierTags => ModifierTags;

    public Fix64 RelativeModifier
    {
        get => relativeModifier;
        set
        {
            relativeModifier = value;
            MarkChanged();
        }
    }

    public Fix64 AbsoluteModifier
    {
        get => absoluteModifier;
        set
        {
            absoluteModifier = value;
            MarkChanged();
        }
    }

    public override void ApplyModifiers(SimulationFrame frame)
    {
        if (IsUpToDate)
            return;

        var relative = Fix64.One;
        var absolute = Fix64.Zero;
        for (var i = 0; i < ModifierList.Count; i++)
        {
            if (!TryGetValue(ModifierList[i], out var value))
                continue;

            if (ModifierList[i].Tag == ModifierTag.AttackDamageAbsolute)
                absolute += value;
            else
                relative += value;
        }

        var changed = relative != relativeModifier || absolute != absoluteModifier;
        relativeModifier = relative;
        absoluteModifier = absolute;
        MarkApplied();
        if (changed)
            AttackDamageChanged?.Invoke();
    }

    public override void OnFrameComplete() => AttackDamageChanged = null;

    public override EntityComponent Copy() => new AttackDamageModifierComponent(this);
}
