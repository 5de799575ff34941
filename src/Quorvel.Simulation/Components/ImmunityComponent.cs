using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The kinds of modifiers that an entity does not take. Of each entry only the tag and the group count.</summary>
public sealed class ImmunityComponent : ICopyable<ImmunityComponent>
{
    static readonly List<Modifier> NoImmunities = [];

    // Hardly any entity has one, so the list is made with the first and shared with copies until it changes.
    List<Modifier> immunities = NoImmunities;

    /// <summary>Without a group: in any group.</summary>
    public bool HasImmunity(ModifierTag tag, string? group = null)
    {
        foreach (var immunity in immunities)
        {
            if (immunity.Tag == tag && (group is null || immunity.Group == group))
                return true;
        }

        return false;
    }

    public void AddImmunity(Modifier modifier)
    {
        if (!HasImmunity(modifier.Tag, modifier.Group))
            immunities = [.. immunities, modifier];
    }

    public void RemoveImmunity(ModifierTag tag, string? group = null)
    {
        if (HasImmunity(tag, group))
            immunities = immunities.FindAll(immunity => immunity.Tag != tag || (group is not null && immunity.Group != group));
    }

    public ImmunityComponent Copy() => new() { immunities = immunities };
}
