namespace Quorvel.StateCharts;

/// <summary>The work of a state while it lasts.</summary>
public interface IStateChartDoActivity
{
    /// <summary>Reports the work done, at once or at any later time; the chart then moves on within this call.</summary>
    /// <returns>False when there was nothing left to complete: the work was done already, or its state was left.</returns>
    bool Complete();
}

sealed class DoActivity(StateChart chart, VertexId state, int missingCompletions) : IStateChartDoActivity
{
    public VertexId State => state;

    public bool Complete()
    {
        if (missingCompletions == 0)
        {
            return false;
        }

        missingCompletions--;
        if (missingCompletions == 0)
        {
            chart.OnActivityCompleted(this);
        }

        return true;
    }

    /// <summary>Makes the handle inert; true when work was cut short by it.</summary>
    public bool Abort()
    {
        var cutShort = missingCompletions > 0;
        missingCompletions = 0;
        return cutShort;
    }
}
