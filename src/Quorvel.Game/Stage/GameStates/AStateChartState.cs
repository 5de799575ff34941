using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>A state without work of its own: it is done as soon as it is entered.</summary>
/// <remarks>Made once with its chart and entered as often as the chart passes: fields keep what the last visit left in them.</remarks>
public abstract class AStateChartState
{
    [Inject] protected readonly IMessageHubService messageHubService = null!;

    protected virtual void OnEntry() { }
    protected virtual void OnExit() { }

    public void Entry()
    {
        messageHubService.Publish(new EnteringStateMessage(GetType().Name));
        OnEntry();
    }

    public void Exit() => OnExit();
}

/// <summary>A state that lasts until it says <see cref="Complete"/>.</summary>
public abstract class AActivityStateChartState : AStateChartState
{
    /// <summary>Of the latest visit; it stays after the exit.</summary>
    public IStateChartDoActivity? StateChartDoActivity { get; private set; }

    /// <summary>After the entry: from here on the state may complete.</summary>
    protected virtual void OnDoActivity() { }

    public void DoActivity(IStateChartDoActivity activity)
    {
        StateChartDoActivity = activity;
        OnDoActivity();
    }

    /// <summary>Lets the chart go on, within this call.</summary>
    public void Complete()
    {
        if (StateChartDoActivity is null)
            throw new InvalidOperationException("StateChartDoActivity is not set. (Dont call it OnEntry)");
        StateChartDoActivity.Complete();
    }
}
