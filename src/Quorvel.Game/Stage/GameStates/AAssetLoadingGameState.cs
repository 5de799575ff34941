using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>A state that loads what it needs, waits until it is told to go, and unloads it.</summary>
public abstract class AAssetLoadingGameState : ANestedStateChartState
{
    [Inject] readonly LoadingFailureAlert failureAlert = null!;
    Routine? activeLoadRoutine;

    // A routine can be over before its handle comes back, so the handles cannot tell.
    bool isLoading, isUnloading;

    /// <summary>Somebody wanted to leave before all was there: what is half loaded cannot go, so it goes as soon as it is whole.</summary>
    bool isAskedToGo;

    [Inject] protected readonly GameStateChartModel gameStateChartModel = null!;
    protected ICoroutineService CoroutineService { get; private set; } = null!;
    protected IMessageHubService MessageHubService { get; private set; } = null!;

    [Inject]
    internal void Construct(ICoroutineService coroutineService, IMessageHubService messageHubService) =>
        (CoroutineService, MessageHubService) = (coroutineService, messageHubService);

    protected abstract IEnumerator Load();

    /// <summary>Loaded, and waiting to be told to go.</summary>
    protected abstract void StateLoadingFinished();

    /// <summary>Does not run if the loading was cut short.</summary>
    protected abstract IEnumerator Unload();

    protected abstract void StateUnloadFinished();

    public override void SetupStateChart(IStateChartEditor editor)
    {
        var load = editor.State("Load");
        load.Do(DoLoadActivity);
        InternalInState = editor.State("InState");
        var unload = editor.State("Unload");
        unload.Do(DoUnloadActivity);

        editor.Initial().Transition().Target(load);
        load.Event(GameStateEvents.UnloadContext).Effect(() => isAskedToGo = true);
        load.Transition().Target(InternalInState);
        InternalInState.Transition().Condition(() => isAskedToGo).Target(unload);
        InternalInState.Event(GameStateEvents.UnloadContext).Target(unload);
        InternalInState.Event(GameStateEvents.CloseUI).Target(unload);
        unload.Transition().Target(editor.Final());
    }

    /// <summary>Asks every loaded state of this kind to go.</summary>
    protected void CloseUI() => MessageHubService.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.CloseUI));

    void DoLoadActivity(IStateChartDoActivity activity) => CoroutineService.StartCoroutine(InternalLoad(activity));

    IEnumerator InternalLoad(IStateChartDoActivity activity)
    {
        isLoading = true;
        isAskedToGo = false;
        activeLoadRoutine = CoroutineService.StartCoroutine(Load());
        yield return activeLoadRoutine;
        if (!isLoading)
            yield break;
        if (activeLoadRoutine.Error != null)
        {
            // Half of a state is of no use. The way out is to begin anew.
            failureAlert.Show(GetType().Name);
            yield break;
        }

        isLoading = false;
        // Its steps know all that was loaded, and the state outlives that.
        activeLoadRoutine = null;
        activity.Complete();
        if (!isUnloading)
            StateLoadingFinished();
    }

    void DoUnloadActivity(IStateChartDoActivity activity)
    {
        if (!isUnloading)
            CoroutineService.StartCoroutine(InternalUnload(activity));
    }

    /// <param name="activity">None when the state has been left already.</param>
    IEnumerator InternalUnload(IStateChartDoActivity? activity)
    {
        isUnloading = true;
        if (isLoading)
            StopLoading();
        else
            // As a routine of its own: an unload that fails must not keep the game from going on.
            yield return CoroutineService.StartCoroutine(Unload());
        StateUnloadFinished();

        // This leaves the state, and the exit looks whether we are still at it.
        activity?.Complete();
        isUnloading = false;
    }

    void StopLoading()
    {
        isLoading = false;
        CoroutineService.StopCoroutine(activeLoadRoutine);
    }

    protected override void OnExit()
    {
        if (isUnloading)
            return;
        if (gameStateChartModel.IsEnding)
            StopLoading();
        else
            CoroutineService.StartCoroutine(InternalUnload(null));
    }
}
