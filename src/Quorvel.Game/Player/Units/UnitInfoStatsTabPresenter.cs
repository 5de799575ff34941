using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>A tab that lists some of a hero's stats, one per row.</summary>
public abstract class UnitInfoStatsTabPresenter : Component
{
    [Authored] RowList statsContainer = null!;

    [Inject] readonly IconFactory icons = null!;

    protected UnitDefinition unitDefinition = null!;

    /// <summary>The card level whose stats the rows show.</summary>
    protected int unitBaseLevel;

    /// <summary>The rows, by stat name.</summary>
    protected readonly Dictionary<string, UnitInfoStatView> statViews = [];

    public int StatCount => statViews.Count;

    public void Clear() => CreateStatViews([]);

    protected void CreateStatViews(IReadOnlyList<(string Name, string Value)> stats)
    {
        statViews.Clear();
        statsContainer.Show<UnitInfoStatView, (string Name, string Value)>(stats, (row, stat) =>
        {
            row.SetData(UnitStatsDisplayHelper.GetLocalizedStatName(stat.Name), stat.Value, icons.GetUnitStatIcon(stat.Name));
            statViews[stat.Name] = row;
        });
    }
}
