namespace Quorvel.StateCharts;

/// <summary>The ongoing work of an active state.</summary>
public interface IStateChartDoActivity
{
    /// <summary>Reports the work as done. The chart moves on within this call, or at the end of the current step.</summary>
    /// <returns>False if there was nothing left to complete: the work was already done, or its state was left.</returns>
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

    /// <summary>Disables the handle. Returns true if the work was still in progress.</summary>
    public bool Abort()
    {
        var cutShort = missingCompletions > 0;
        missingCompletions = 0;
        return cutShort;
    }
}
