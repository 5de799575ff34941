using Quorvel.Data;

namespace Quorvel.Spells;

/// <summary>Sorts spells in the order in which they unlock; null comes last.</summary>
public sealed class SpellDefinitionSortingHelper : IComparer<SpellDefinition?>
{
    public int Compare(SpellDefinition? x, SpellDefinition? y)
    {
        if (ReferenceEquals(x, y))
            return 0;
        if (x is null)
            return 1;
        if (y is null)
            return -1;

        var order = x.UnlockTrophies.CompareTo(y.UnlockTrophies);
        return order != 0 ? order : string.CompareOrdinal(x.DefinitionId, y.DefinitionId);
    }
}
