using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>A state without an activity. Completes as soon as it is entered.</summary>
/// <remarks>Created once per chart and reused for every visit, so fields keep their values from the previous one.</remarks>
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

/// <summary>A state that lasts until it calls <see cref="Complete"/>.</summary>
public abstract class AActivityStateChartState : AStateChartState
{
    /// <summary>The activity of the latest visit. Kept after the exit.</summary>
    public IStateChartDoActivity? StateChartDoActivity { get; private set; }

    /// <summary>Called after <see cref="AStateChartState.OnEntry"/>. From here on the state may call <see cref="Complete"/>.</summary>
    protected virtual void OnDoActivity() { }

    public void DoActivity(IStateChartDoActivity activity)
    {
        StateChartDoActivity = activity;
        OnDoActivity();
    }

    /// <summary>Completes the state. The chart moves on within this call.</summary>
    public void Complete()
    {
        if (StateChartDoActivity is null)
            throw new InvalidOperationException("StateChartDoActivity is not set. (Dont call it OnEntry)");
        StateChartDoActivity.Complete();
    }
}
