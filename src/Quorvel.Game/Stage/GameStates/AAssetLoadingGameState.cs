using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>A state that loads its assets, stays active until it is told to leave, and unloads them.</summary>
public abstract class AAssetLoadingGameState : ANestedStateChartState
{
    [Inject] readonly LoadingFailureAlert failureAlert = null!;
    Routine? activeLoadRoutine;

    // Flags, because a routine may end before StartCoroutine returns its handle.
    bool isLoading, isUnloading;

    /// <summary>Unloading was requested during loading. It is postponed until loading has finished, as a half-loaded state cannot be unloaded.</summary>
    bool isAskedToGo;

    [Inject] protected readonly GameStateChartModel gameStateChartModel = null!;
    protected ICoroutineService CoroutineService { get; private set; } = null!;
    protected IMessageHubService MessageHubService { get; private set; } = null!;

    [Inject]
    internal void Construct(ICoroutineService coroutineService, IMessageHubService messageHubService) =>
        (CoroutineService, MessageHubService) = (coroutineService, messageHubService);

    protected abstract IEnumerator Load();

    /// <summary>Called when loading has finished.</summary>
    protected abstract void StateLoadingFinished();

    /// <summary>Not called if loading was aborted.</summary>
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

    /// <summary>Makes every loaded state of this kind unload.</summary>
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
            // A half-loaded state is unusable; the alert offers to reload the game.
            failureAlert.Show(GetType().Name);
            yield break;
        }

        isLoading = false;
        // The routine holds references to everything it loaded, and the state outlives those assets.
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

    /// <param name="activity">Null if the state has already been exited.</param>
    IEnumerator InternalUnload(IStateChartDoActivity? activity)
    {
        isUnloading = true;
        if (isLoading)
            StopLoading();
        else
            // A separate routine, so that an exception in Unload does not end this one.
            yield return CoroutineService.StartCoroutine(Unload());
        StateUnloadFinished();

        // This exits the state, and OnExit relies on isUnloading.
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

        // When the main scene ends, the services that Unload needs are already gone. If loading is cut short, Unload isn't called anyway.
        if (isLoading || !gameStateChartModel.IsEnding)
            CoroutineService.StartCoroutine(InternalUnload(null));
    }
}
