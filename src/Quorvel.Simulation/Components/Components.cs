using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The components of one entity, at most one of each type. They recompute in order of addition. A struct, because a battle creates and copies many of them.</summary>
/// <param name="components">The initial components, each of a different type. The array is not copied.</param>
struct Components(EntityComponent[] components)
{
    EntityComponent[] components = components;

    /// <summary>Created lazily, because few entities have immunities and rollback copies every object.</summary>
    ImmunityComponent? immunityComponent;

    public readonly int Count => components.Length;

    public readonly EntityComponent this[int index] => components[index];

    public readonly IReadOnlyList<EntityComponent> GetAllComponents() => [.. components];

    public readonly T? GetComponent<T>() where T : EntityComponent
    {
        for (var i = 0; i < components.Length; i++)
        {
            if (components[i].GetType() == typeof(T))
                return (T)components[i];
        }

        return null;
    }

    public readonly EntityComponent? GetComponent(Type componentType)
    {
        for (var i = 0; i < components.Length; i++)
        {
            if (components[i].GetType() == componentType)
                return components[i];
        }

        return null;
    }

    public void AddComponent(EntityComponent component)
    {
        if (GetComponent(component.GetType()) is not null)
            throw new ArgumentException($"The entity already has a {component.GetType().Name}.", nameof(component));

        components = [.. components, component];
    }

    /// <summary>Adds the modifier to every component that supports its tag, unless the entity is immune to it.</summary>
    public readonly void AddModifier(Modifier modifier, bool forceAdd = false)
    {
        if (forceAdd || immunityComponent?.HasImmunity(modifier.Tag) != true)
            AddModifierIfApplicable(modifier);
    }

    public readonly void AddModifierIfApplicable(Modifier modifier)
    {
        for (var i = 0; i < components.Length; i++)
            components[i].AddModifierIfApplicable(modifier);
    }

    /// <summary><see cref="EntityId.Invalid"/> removes the modifiers of every source.</summary>
    public readonly void RemoveModifier(EntityId sourceEntityId, ModifierTag tag, string? group = null)
    {
        for (var i = 0; i < components.Length; i++)
            components[i].RemoveModifier(sourceEntityId, tag, group);
    }

    public readonly bool HasModifier(ModifierTag tag, string? group = null)
    {
        for (var i = 0; i < components.Length; i++)
        {
            if (components[i].HasModifier(tag, group))
                return true;
        }

        return false;
    }

    public readonly Fix64 GetModifierValue(ModifierTag tag, string? group = null)
    {
        var sum = Fix64.Zero;
        for (var i = 0; i < components.Length; i++)
            sum += components[i].GetModifierValue(tag, group);
        return sum;
    }

    /// <summary>Also removes all existing modifiers with the tag, whatever their group.</summary>
    public void AddImmunity(Modifier modifier)
    {
        immunityComponent ??= new ImmunityComponent();
        immunityComponent.AddImmunity(modifier);
        RemoveModifier(EntityId.Invalid, modifier.Tag);
    }

    /// <summary>Does not restore modifiers that the immunity removed.</summary>
    public readonly void RemoveImmunity(ModifierTag tag, string? group = null) => immunityComponent?.RemoveImmunity(tag, group);

    public readonly Components CopyComponents()
    {
        var copies = new EntityComponent[components.Length];
        for (var i = 0; i < copies.Length; i++)
            copies[i] = components[i].Copy();
        return new Components(copies) { immunityComponent = immunityComponent?.Copy() };
    }
}
