using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.StateCharts;
using Quorvel.Ticks;

namespace Quorvel.GameStates;

/// <summary>
/// The state chart of a context. The context's scene binds it under its class and interfaces; it starts with the scene and ends when another
/// context is requested.
/// </summary>
public abstract class ContextStateChart : IInitializable
{
    [Inject] protected readonly GameStateChartModel gameStateChartModel = null!;
    [Inject] protected readonly IMessageHubService messageHubService = null!;
    [Inject] protected readonly IClock clock = null!;
    [Inject] protected readonly ITickProvider tickProvider = null!;
    IStateChart stateChart = null!;

    /// <summary>Declares the states of the context.</summary>
    /// <returns>The transition into the state in which the context is up and running.</returns>
    protected abstract IStateChartTransitionEditor SetupStateChart(IStateChartEditor editor);

    protected abstract void OnInitialize();
    protected virtual void OnDispose() { }

    public void Initialize()
    {
        stateChart = StateChartFactory.Create(SetupStateChartContainer);
        stateChart.Start();
        messageHubService.Subscribe<GameStateMessages.ChangeStateMessage>(OnChangeState, this);
        OnInitialize();

        // Another context was requested while this one was loading.
        if (gameStateChartModel.TargetContext != gameStateChartModel.ActiveGameContextState)
            stateChart.Trigger(GameStateEvents.GetEnterContextEvents().First());
    }

    void SetupStateChartContainer(IStateChartEditor editor)
    {
        var active = editor.State();
        var dispose = editor.State();
        editor.Initial().Transition().Target(active);
        foreach (var enterContext in GameStateEvents.GetEnterContextEvents())
            active.Event(enterContext).Target(dispose);
        dispose.Entry(Dispose);
        dispose.Transition().Target(editor.Final());

        // Deferred to a later tick: the action may trigger the chart, which is still in the middle of a step here.
        SetupStateChart(active.Nest()).Effect(() => clock.DelaySingleCall(EnterContextAction, TimeSpan.Zero));
    }

    void EnterContextAction()
    {
        var action = gameStateChartModel.EnterContextAction;
        gameStateChartModel.EnterContextAction = null;
        action?.Invoke();
    }

    void OnChangeState(GameStateMessages.ChangeStateMessage message)
    {
        if (message.WithDelayedTransition)
        {
            gameStateChartModel.TargetState = message.StateEvent;
            gameStateChartModel.StateTransitionDelay = message.TransitionDelay;
            stateChart.Trigger(GameStateEvents.SwitchToDelayedStateTransitionEvent);
        }
        else
        {
            gameStateChartModel.CurrentState = message.StateEvent;
            stateChart.Trigger(message.StateEvent);
        }
    }

    void Dispose()
    {
        OnDispose();

        // Before publishing: this chart is in the middle of a step and must not receive its own message.
        messageHubService.UnsubscribeAll(this);
        messageHubService.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.UnloadContext));
    }
}
