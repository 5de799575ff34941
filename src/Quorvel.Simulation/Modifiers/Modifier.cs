using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// Something that changes one value of an entity for as long as it stays in the entity's component. Modifiers do not change
/// once they are made, so the frames of a battle share them.
/// </summary>
public class Modifier(
    uint createdAt,
    EntityId sourceEntityId,
    ModifierTag tag,
    string? group,
    VisualEffect? visualEffect,
    bool keepOnMerge) : ICopyable<Modifier>
{
    /// <summary>The entity that caused it; <see cref="EntityId.Invalid"/> when there is none.</summary>
    public EntityId SourceEntityId { get; } = sourceEntityId;

    /// <summary>The tick it was made in.</summary>
    public uint CreatedAt { get; } = createdAt;

    public ModifierTag Tag { get; } = tag;

    /// <summary>Lets a source find its own modifiers among others of the same tag. Empty when it does not care.</summary>
    public string Group { get; } = group ?? "";

    /// <summary>Shown on the entity while the modifier lasts.</summary>
    public VisualEffect? VisualEffect { get; } = visualEffect;

    /// <summary>Moves on to the unit that comes out of a merge.</summary>
    public bool KeepOnMerge { get; } = keepOnMerge;

    /// <summary>An empty group asks for every group.</summary>
    public bool Matches(ModifierTag tag, string? group) => Tag == tag && (string.IsNullOrEmpty(group) || Group == group);

    public virtual Modifier Copy() => new(CreatedAt, SourceEntityId, Tag, Group, VisualEffect, KeepOnMerge);

    public override string ToString() => $"{Tag} of {SourceEntityId}";
}

/// <summary>A modifier with an amount: a <see cref="Fix64"/> nearly always, a whole number for some gifts of mana.</summary>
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

/// <summary>One hit. It stays with its victim: health is the full health less every hit taken.</summary>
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

    /// <summary>What the hit costs the victim at present, its vulnerability included. For the eyes only: the battle never reads it.</summary>
    [Transient]
    public Fix64 FinalDamage { get; internal set; } = value;

    public override Modifier Copy() =>
        new DamageValueModifier(CreatedAt, SourceEntityId, Tag, Group, Value, IsCritical, DamageType);
}
