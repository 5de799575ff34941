using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The components of one entity, at most one of each class. They recompute in the order in which they were added.</summary>
public sealed class Components
{
    readonly List<EntityComponent> components;
    readonly ImmunityComponent immunityComponent;

    public Components() : this(new List<EntityComponent>(6), new ImmunityComponent())
    {
    }

    Components(List<EntityComponent> components, ImmunityComponent immunityComponent)
    {
        this.components = components;
        this.immunityComponent = immunityComponent;
    }

    public int Count => components.Count;

    public EntityComponent this[int index] => components[index];

    public IReadOnlyList<EntityComponent> GetAllComponents() => [.. components];

    public T? GetComponent<T>() where T : EntityComponent
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].GetType() == typeof(T))
                return (T)components[i];
        }

        return null;
    }

    public EntityComponent? GetComponent(Type componentType)
    {
        for (var i = 0; i < components.Count; i++)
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

        components.Add(component);
    }

    /// <summary>Gives the modifier to every component that takes it, unless the entity is immune to its kind.</summary>
    public void AddModifier(Modifier modifier, bool forceAdd = false)
    {
        if (forceAdd || !immunityComponent.HasImmunity(modifier.Tag))
            AddModifierIfApplicable(modifier);
    }

    public void AddModifierIfApplicable(Modifier modifier)
    {
        for (var i = 0; i < components.Count; i++)
            components[i].AddModifierIfApplicable(modifier);
    }

    /// <summary><see cref="EntityId.Invalid"/> removes those of every source.</summary>
    public void RemoveModifier(EntityId sourceEntityId, ModifierTag tag, string? group = null)
    {
        for (var i = 0; i < components.Count; i++)
            components[i].RemoveModifier(sourceEntityId, tag, group);
    }

    public bool HasModifier(ModifierTag tag, string? group = null)
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].HasModifier(tag, group))
                return true;
        }

        return false;
    }

    public Fix64 GetModifierValue(ModifierTag tag, string? group = null)
    {
        var sum = Fix64.Zero;
        for (var i = 0; i < components.Count; i++)
            sum += components[i].GetModifierValue(tag, group);
        return sum;
    }

    /// <summary>Whatever the group of the immunity, every present modifier of that tag goes.</summary>
    public void AddImmunity(Modifier modifier)
    {
        immunityComponent.AddImmunity(modifier);
        RemoveModifier(EntityId.Invalid, modifier.Tag);
    }

    /// <summary>What the immunity took away does not come back.</summary>
    public void RemoveImmunity(ModifierTag tag, string? group = null) => immunityComponent.RemoveImmunity(tag, group);

    public Components CopyComponents()
    {
        var copies = new List<EntityComponent>(components.Count);
        for (var i = 0; i < components.Count; i++)
            copies.Add(components[i].Copy());
        return new Components(copies, immunityComponent.Copy());
    }
}
