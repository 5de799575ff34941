using Quorvel.Core;

namespace Quorvel.Simulation;

public interface IReadOnlyEntityComponent
{
    /// <summary>In order of addition.</summary>
    IReadOnlyList<Modifier> Modifiers { get; }
}

/// <summary>A component with one current value.</summary>
public interface IReadOnlyValueComponent<out T>
{
    T Value { get; }
}

/// <summary>
/// A value of an entity, computed from a base value and its modifiers. Ticks without new or removed modifiers skip the computation, because
/// its result would be the same.
/// </summary>
public abstract class EntityComponent : IReadOnlyEntityComponent, ICopyable<EntityComponent>
{
    static readonly List<Modifier> NoModifiers = [];

    // Copy-on-write: shared with copies of this component until one of them changes it. Battles with rollback copy the frame in every tick,
    // and most modifiers stay the same.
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

    /// <summary>Incremented whenever a modifier with a visual effect is added or removed. Small, because every projectile has two components, so it may wrap around.</summary>
    [Transient]
    internal ushort EffectChanges { get; private set; }

    /// <summary>The modifiers as a list, which is enumerated without allocations, unlike its interface.</summary>
    protected List<Modifier> ModifierList => modifiers;

    /// <summary>The number of leading modifiers that the current value already includes, or a negative number if it must be recomputed from scratch.</summary>
    protected int AppliedModifiers => appliedModifiers;

    protected bool IsUpToDate => appliedModifiers == modifiers.Count;

    public abstract EntityComponent Copy();

    /// <summary>Records the value at the start of the tick.</summary>
    public virtual void PreApplyModifiers()
    {
    }

    public virtual void ApplyModifiers(SimulationFrame frame)
    {
    }

    public virtual void OnFrameComplete()
    {
    }

    /// <summary>Adds the modifier if the component supports its tag. Does not check immunities.</summary>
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
        // Early exit, because this runs for every entity in every tick, and a boss may hold a thousand hits.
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

    /// <summary><see cref="EntityId.Invalid"/> removes the modifiers of every source.</summary>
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

    /// <summary>Marks the value as set directly, so that the next recomputation starts from scratch.</summary>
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

        // Reserves a little room for new hits. A boss holds a thousand, and by default the list would double its capacity.
        var shared = modifiers;
        modifiers = new List<Modifier>(shared.Count + (shared.Count / 8) + 4);
        modifiers.AddRange(shared);
        ownsModifiers = true;
    }
}
