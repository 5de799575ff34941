using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.GameStates;
using Quorvel.Performance;
using Quorvel.StateCharts;

namespace Quorvel.Start;

/// <summary>The game from the moment its services exist: first the start, then one context after the other.</summary>
/// <remarks>
/// It must hear every <see cref="GameStateMessages.ChangeStateMessage"/> before the states inside it do, and those before the chart of the
/// context: the hub keeps the order in which they subscribe.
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
