using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Changes a value of an entity while it is in the entity's component. Its effect on the battle is immutable, so frames share modifiers.</summary>
public class Modifier(
    uint createdAt,
    EntityId sourceEntityId,
    ModifierTag tag,
    string? group,
    VisualEffect? visualEffect,
    bool keepOnMerge) : ICopyable<Modifier>
{
    /// <summary>The entity that caused it, or <see cref="EntityId.Invalid"/>.</summary>
    public EntityId SourceEntityId { get; } = sourceEntityId;

    /// <summary>The tick it was created in.</summary>
    public uint CreatedAt { get; } = createdAt;

    public ModifierTag Tag { get; } = tag;

    /// <summary>Distinguishes modifiers with the same tag, so that a source can find its own. Empty if not needed.</summary>
    public string Group { get; } = group ?? "";

    /// <summary>Shown on the entity while the modifier lasts.</summary>
    public VisualEffect? VisualEffect { get; } = visualEffect;

    /// <summary>Whether merging two equal units transfers the modifier to the new one.</summary>
    public bool KeepOnMerge { get; } = keepOnMerge;

    /// <summary>A null or empty group matches every group.</summary>
    public bool Matches(ModifierTag tag, string? group) => Tag == tag && (string.IsNullOrEmpty(group) || Group == group);

    public virtual Modifier Copy() => new(CreatedAt, SourceEntityId, Tag, Group, VisualEffect, KeepOnMerge);

    public override string ToString() => $"{Tag} of {SourceEntityId}";
}

/// <summary>A modifier with a value, nearly always a <see cref="Fix64"/>; some mana gains use an integer.</summary>
public class ValueModifier<T>(
    uint createdAt,
    EntityId sourceEntityId,
    ModifierTag tag,
    string? group,
    T value,
    VisualEffect? visualEffect,
    bool keepOnMerge) : Modifier(createdAt, sourceEntityId, tag, group, visualEffect, keepOnMerge)
{
    public ValueModifier(uint createdAt, EntityId sourceEntityId, ModifierTag tag, T value, VisualEffect? visualEffect = null)
        : this(createdAt, sourceEntityId, tag, "", value, visualEffect, false)
    {
    }

    public T Value { get; } = value;

    public override Modifier Copy() =>
        new ValueModifier<T>(CreatedAt, SourceEntityId, Tag, Group, Value, VisualEffect, KeepOnMerge);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{base.ToString()}: {Value}");
}

public enum DamageType : byte
{
    Regular = 0,
    Poison = 1,
}

/// <summary>A single hit. It stays on the entity permanently, because health is the full health minus all hits taken.</summary>
public sealed class DamageValueModifier(
    uint createdAt,
    EntityId sourceEntityId,
    ModifierTag tag,
    string? group,
    Fix64 value,
    bool isCritical,
    DamageType damageType) : ValueModifier<Fix64>(createdAt, sourceEntityId, tag, group, value, null, false)
{
    public DamageValueModifier(uint createdAt, EntityId sourceEntityId, ModifierTag tag, Fix64 value, bool isCritical, DamageType damageType)
        : this(createdAt, sourceEntityId, tag, "", value, isCritical, damageType)
    {
    }

    public bool IsCritical { get; } = isCritical;
    public DamageType DamageType { get; } = damageType;

    /// <summary>The damage including the target's current vulnerability. Only for display: the battle never reads it.</summary>
    [Transient]
    public Fix64 FinalDamage { get; internal set; } = value;

    public override Modifier Copy() =>
        new DamageValueModifier(CreatedAt, SourceEntityId, Tag, Group, Value, IsCritical, DamageType);
}
