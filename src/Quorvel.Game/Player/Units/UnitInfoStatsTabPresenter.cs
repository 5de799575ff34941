using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>A tab of a hero's page that lists some of his numbers, each in a row of its own.</summary>
public abstract class UnitInfoStatsTabPresenter : Component
{
    [Authored] RowList statsContainer = null!;

    [Inject] readonly IconFactory icons = null!;

    protected UnitDefinition unitDefinition = null!;

    /// <summary>Whose numbers the rows show.</summary>
    protected int unitBaseLevel;

    /// <summary>The rows, by the name of what they show.</summary>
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
