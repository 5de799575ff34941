namespace Quorvel.StateCharts;

/// <summary>A vertex of one chart, counted in the order of declaration. <see cref="IStateChart.Describe"/> names it.</summary>
public readonly record struct VertexId(int Id)
{
    /// <summary>No vertex.</summary>
    public static VertexId Invalid => new(-1);

    /// <summary>Whether this is a vertex at all.</summary>
    public bool IsValid => Id >= 0;
}
