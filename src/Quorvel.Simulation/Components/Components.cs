using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// The components of one entity, at most one of each class. They recompute in the order in which they were added. A part of its
/// entity and no object of its own: a battle makes and copies a lot of them.
/// </summary>
/// <param name="components">What the entity begins with, each of another class. The array is taken as it is.</param>
struct Components(EntityComponent[] components)
{
    EntityComponent[] components = components;

    /// <summary>Made with the first immunity: hardly any entity has one, and a rollback copies every object there is.</summary>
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
            throw new ArgumentException($"The entity has a {component.GetType().Name} already.", nameof(component));

        components = [.. components, component];
    }

    /// <summary>Gives the modifier to every component that takes it, unless the entity is immune to its kind.</summary>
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

    /// <summary><see cref="EntityId.Invalid"/> removes those of every source.</summary>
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

    /// <summary>Whatever the group of the immunity, every present modifier of that tag goes.</summary>
    public void AddImmunity(Modifier modifier)
    {
        immunityComponent ??= new ImmunityComponent();
        immunityComponent.AddImmunity(modifier);
        RemoveModifier(EntityId.Invalid, modifier.Tag);
    }

    /// <summary>What the immunity took away does not come back.</summary>
    public readonly void RemoveImmunity(ModifierTag tag, string? group = null) => immunityComponent?.RemoveImmunity(tag, group);

    public readonly Components CopyComponents()
    {
        var copies = new EntityComponent[components.Length];
        for (var i = 0; i < copies.Length; i++)
            copies[i] = components[i].Copy();
        return new Components(copies) { immunityComponent = immunityComponent?.Copy() };
    }
}
