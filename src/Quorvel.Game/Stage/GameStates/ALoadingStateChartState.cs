using System.Collections;
using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.GameStates;

/// <summary>A state that completes when its <see cref="Load"/> routine has ended.</summary>
public abstract class ALoadingStateChartState : AActivityStateChartState
{
    [Inject] protected readonly ICoroutineService coroutineService = null!;
    [Inject] readonly LoadingFailureAlert failureAlert = null!;
    Routine? loading;

    protected abstract IEnumerator Load();

    protected sealed override void OnDoActivity() => coroutineService.StartCoroutine(LoadAndComplete());

    /// <summary>Cancels unfinished loading: the result is no longer needed, and the objects that would receive it may be gone.</summary>
    protected override void OnExit() => coroutineService.StopCoroutine(loading);

    IEnumerator LoadAndComplete()
    {
        loading = coroutineService.StartCoroutine(Load());
        yield return loading;

        // The next state depends on the load, and staying here would show an endless loading screen.
        if (loading.Error is null)
            Complete();
        else
            failureAlert.Show(GetType().Name);
    }
}
