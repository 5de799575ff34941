using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.GameStates;
using Quorvel.Performance;
using Quorvel.StateCharts;

namespace Quorvel.Start;

/// <summary>The top-level state chart of the game: first the start-up, then one context after the other.</summary>
/// <remarks>
/// This chart must receive each <see cref="GameStateMessages.ChangeStateMessage"/> before its inner states, and those before the context's chart. The
/// message hub delivers in the order of subscription.
/// </remarks>
sealed class GameStateChart(
    StateFactory stateFactory,
    GameStateChartModel model,
    IMessageHubService messageHubService,
    IErrorTrackingNetworkLogger errorTracking,
    ICheckpointService checkpointService) : IInitializable, IDisposable
{
    const string ChartSetup = "chart-setup";

    static readonly IStateChartEvent DisposeEvent = StateChartFactory.CreateEvent();

    IStateChart stateChart = null!;

    public void Initialize()
    {
        PerformanceTracker.TrackOperation(ChartSetup);
        stateChart = StateChartFactory.Create(SetupStateChart);
        PerformanceTracker.FinishOperation(ChartSetup);
        checkpointService.Checkpoint("ChartSetupFinished");

        stateChart.Start();
        errorTracking.LogMessage("GameStateChart initialised");
        messageHubService.Subscribe<GameStateMessages.ChangeStateMessage>(message => stateChart.Trigger(message.StateEvent), this);
    }

    void SetupStateChart(IStateChartEditor editor)
    {
        var container = editor.State();
        editor.Initial().Transition().Target(container);
        container.Event(DisposeEvent).Target(editor.Final());

        var nested = container.Nest();
        var boot = StateChartHelper.AddState(stateFactory.Create<BootState>(), nested);
        var main = StateChartHelper.AddState(stateFactory.Create<MainState>(), nested);
        nested.Initial().Transition().Target(boot);
        boot.Transition().Target(main);
        main.Event(DisposeEvent).Target(nested.Final());
    }

    public void Dispose()
    {
        errorTracking.LogMessage("GameStateChart disposing");
        model.IsEnding = true;
        stateChart.Trigger(DisposeEvent);
        errorTracking.LogMessage("GameStateChart disposed");
    }
}
