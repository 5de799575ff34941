using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The components of one entity, at most one of each class. They recompute in the order in which they were added.</summary>
public sealed class Components
{
    EntityComponent[] components = [];

    /// <summary>Made with the first immunity: hardly any entity has one, and a rollback copies every object there is.</summary>
    ImmunityComponent? immunityComponent;

    public int Count => components.Length;

    public EntityComponent this[int index] => components[index];

    public IReadOnlyList<EntityComponent> GetAllComponents() => [.. components];

    public T? GetComponent<T>() where T : EntityComponent
    {
        for (var i = 0; i < components.Length; i++)
        {
            if (components[i].GetType() == typeof(T))
                return (T)components[i];
        }

        return null;
    }

    public EntityComponent? GetComponent(Type componentType)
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

    /// <summary>What a new entity begins with, each of another class. The array is taken as it is: every shot of a battle has one.</summary>
    internal void Begin(EntityComponent[] components) => this.components = components;

    /// <summary>Gives the modifier to every component that takes it, unless the entity is immune to its kind.</summary>
    public void AddModifier(Modifier modifier, bool forceAdd = false)
    {
        if (forceAdd || immunityComponent?.HasImmunity(modifier.Tag) != true)
            AddModifierIfApplicable(modifier);
    }

    public void AddModifierIfApplicable(Modifier modifier)
    {
        for (var i = 0; i < components.Length; i++)
            components[i].AddModifierIfApplicable(modifier);
    }

    /// <summary><see cref="EntityId.Invalid"/> removes those of every source.</summary>
    public void RemoveModifier(EntityId sourceEntityId, ModifierTag tag, string? group = null)
    {
        for (var i = 0; i < components.Length; i++)
            components[i].RemoveModifier(sourceEntityId, tag, group);
    }

    public bool HasModifier(ModifierTag tag, string? group = null)
    {
        for (var i = 0; i < components.Length; i++)
        {
            if (components[i].HasModifier(tag, group))
                return true;
        }

        return false;
    }

    public Fix64 GetModifierValue(ModifierTag tag, string? group = null)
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
    public void RemoveImmunity(ModifierTag tag, string? group = null) => immunityComponent?.RemoveImmunity(tag, group);

    public Components CopyComponents()
    {
        var copies = new EntityComponent[components.Length];
        for (var i = 0; i < copies.Length; i++)
            copies[i] = components[i].Copy();
        return new Components { components = copies, immunityComponent = immunityComponent?.Copy() };
    }
}
