using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The modifiers that an entity is immune to. Only the tag and group of an entry matter.</summary>
public sealed class ImmunityComponent : ICopyable<ImmunityComponent>
{
    static readonly List<Modifier> NoImmunities = [];

    // Replaced on every change instead of modified, so copies can share it.
    List<Modifier> immunities = NoImmunities;

    /// <summary>Without a group, checks for immunity in any group.</summary>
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
