using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The order of the values on a unit's card.</summary>
public sealed class UnitBalancingValueSortingConfiguration : ConfigAsset
{
    [AuthoredType]
    public sealed class UnitBalancingSorting
    {
        [Authored] public string UnitDefinitionId { get; private set; } = "";
        [Authored] public VariableSorting SortingOrder { get; private set; } = new();
    }

    [Authored] List<UnitBalancingSorting> unitSpecificSortingOrder = [];
    [Authored] VariableSorting defaultSortingOrder = new();

    public IEnumerable<KeyValuePair<string, Fix64>> GetSortedUnitVariables(string definitionId, UnitCardLevelData levelData)
    {
        var order = unitSpecificSortingOrder.Find(sorting => sorting.UnitDefinitionId == definitionId)?.SortingOrder ?? defaultSortingOrder;
        return levelData.OrderBy(variable => variable.Key, order);
    }
}

/// <summary>Sorts the listed names first, then all others alphabetically.</summary>
[AuthoredType]
public sealed class VariableSorting : IComparer<string>
{
    [Authored] public List<string> SortingOrder { get; private set; } = [];

    public int Compare(string? x, string? y)
    {
        int placeOfX = PlaceOf(x), placeOfY = PlaceOf(y);
        return placeOfX == placeOfY ? string.CompareOrdinal(x, y) : placeOfX.CompareTo(placeOfY);

        int PlaceOf(string? name) => SortingOrder.IndexOf(name ?? "") is >= 0 and var place ? place : int.MaxValue;
    }
}
