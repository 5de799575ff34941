namespace Quorvel.StateCharts;

/// <summary>A vertex of one chart, numbered in order of declaration. <see cref="IStateChart.Describe"/> returns its name.</summary>
public readonly record struct VertexId(int Id)
{
    /// <summary>No vertex.</summary>
    public static VertexId Invalid => new(-1);

    /// <summary>Whether this refers to a vertex.</summary>
    public bool IsValid => Id >= 0;
}
