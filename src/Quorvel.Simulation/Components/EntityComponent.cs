using Quorvel.Core;

namespace Quorvel.Simulation;

public interface IReadOnlyEntityComponent
{
    /// <summary>In the order they came.</summary>
    IReadOnlyList<Modifier> Modifiers { get; }
}

/// <summary>A component with one current value.</summary>
public interface IReadOnlyValueComponent<out T>
{
    T Value { get; }
}

/// <summary>
/// One changeable value of an entity: a base, the modifiers that act on it, and what comes out. The value is worked out anew
/// from all of them, never changed in steps; nothing is done in a tick in which no modifier came or went, since the result
/// would be the same.
/// </summary>
public abstract class EntityComponent : IReadOnlyEntityComponent, ICopyable<EntityComponent>
{
    static readonly List<Modifier> NoModifiers = [];

    // Shared with the copies of this component until one of them changes it: a frame is copied in every tick of a battle with
    // rollback, and most modifiers stay as they are.
    List<Modifier> modifiers = NoModifiers;

    [Transient]
    bool ownsModifiers;

    [Transient]
    int appliedModifiers = MustReapply;

    const int MustReapply = -1;

    protected EntityComponent()
    {
    }

    protected EntityComponent(EntityComponent source)
    {
        modifiers = source.modifiers;
        appliedModifiers = source.appliedModifiers;
        EffectChanges = source.EffectChanges;
        source.ownsModifiers = false;
    }

    public IReadOnlyList<Modifier> Modifiers => modifiers;

    public abstract ModifierTagSet SupportedModifierTags { get; }

    /// <summary>Grows whenever a modifier with a visual effect comes or goes, and may begin anew. Small, since every shot has two.</summary>
    [Transient]
    internal ushort EffectChanges { get; private set; }

    /// <summary>The modifiers for the component's own loops: a list is walked without allocations, its interface is not.</summary>
    protected List<Modifier> ModifierList => modifiers;

    /// <summary>
    /// The first modifiers of the list, which the last recomputation has already counted; all of them when nothing changed, and
    /// below zero when the value must be made from the ground up.
    /// </summary>
    protected int AppliedModifiers => appliedModifiers;

    protected bool IsUpToDate => appliedModifiers == modifiers.Count;

    public abstract EntityComponent Copy();

    /// <summary>Remembers where the tick starts.</summary>
    public virtual void PreApplyModifiers()
    {
    }

    public virtual void ApplyModifiers(SimulationFrame frame)
    {
    }

    public virtual void OnFrameComplete()
    {
    }

    /// <summary>Takes the modifier when it is one of this component's. Immunities are the container's business.</summary>
    public void AddModifierIfApplicable(Modifier modifier)
    {
        if (!SupportedModifierTags.Contains(modifier.Tag))
            return;

        OwnModifiers();
        modifiers.Add(modifier);
        CountEffect(modifier);
    }

    public bool HasModifier(ModifierTag tag, string? group = null)
    {
        // Asked for every entity in every tick, and a boss may hold a thousand hits.
        if (modifiers.Count == 0 || !SupportedModifierTags.Contains(tag))
            return false;

        for (var i = 0; i < modifiers.Count; i++)
        {
            if (modifiers[i].Matches(tag, group))
                return true;
        }

        return false;
    }

    public void RemoveModifier(ModifierTag tag, string? group = null) => RemoveModifier(EntityId.Invalid, tag, group);

    /// <summary><see cref="EntityId.Invalid"/> removes those of every source.</summary>
    public void RemoveModifier(EntityId sourceEntityId, ModifierTag tag, string? group = null)
    {
        if (!SupportedModifierTags.Contains(tag))
            return;

        for (var i = modifiers.Count - 1; i >= 0; i--)
        {
            var modifier = modifiers[i];
            if (!modifier.Matches(tag, group) || (sourceEntityId != EntityId.Invalid && modifier.SourceEntityId != sourceEntityId))
                continue;

            OwnModifiers();
            modifiers.RemoveAt(i);
            CountEffect(modifier);
            appliedModifiers = MustReapply;
        }
    }

    /// <summary>The sum of the matching modifiers.</summary>
    public virtual Fix64 GetModifierValue(ModifierTag tag, string? group = null)
    {
        var sum = Fix64.Zero;
        if (!SupportedModifierTags.Contains(tag))
            return sum;

        for (var i = 0; i < modifiers.Count; i++)
        {
            var modifier = modifiers[i];
            if (modifier.Matches(tag, group) && TryGetValue(modifier, out var value))
                sum += value;
        }

        return sum;
    }

    public HashSet<VisualEffect> GetModifierVisualEffects()
    {
        var effects = new HashSet<VisualEffect>();
        AddModifierVisualEffects(effects);
        return effects;
    }

    internal void AddModifierVisualEffects(HashSet<VisualEffect> effects)
    {
        for (var i = 0; i < modifiers.Count; i++)
        {
            if (modifiers[i].VisualEffect is { } effect)
                effects.Add(effect);
        }
    }

    protected void MarkApplied() => appliedModifiers = modifiers.Count;

    /// <summary>The value was set from outside; the next recomputation puts it right again.</summary>
    protected void MarkChanged() => appliedModifiers = MustReapply;

    protected static bool TryGetValue(Modifier modifier, out Fix64 value)
    {
        if (modifier is ValueModifier<Fix64> valueModifier)
        {
            value = valueModifier.Value;
            return true;
        }

        CoreLogger.Error(LoggerSimulation.Simulation_Component, $"{modifier} is invalid type!");
        value = default;
        return false;
    }

    void CountEffect(Modifier modifier)
    {
        if (modifier.VisualEffect is not null)
            EffectChanges++;
    }

    void OwnModifiers()
    {
        if (ownsModifiers)
            return;

        // With room for a volley: a boss holds a thousand hits, and by itself the list would grow to twice that.
        var shared = modifiers;
        modifiers = new List<Modifier>(shared.Count + (shared.Count / 8) + 4);
        modifiers.AddRange(shared);
        ownsModifiers = true;
    }
}
