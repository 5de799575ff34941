using System.Collections;
using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.GameStates;

/// <summary>A state that waits for something, and is over when it is there.</summary>
public abstract class ALoadingStateChartState : AActivityStateChartState
{
    [Inject] protected readonly ICoroutineService coroutineService = null!;
    [Inject] readonly LoadingFailureAlert failureAlert = null!;
    Routine? loading;

    protected abstract IEnumerator Load();

    protected sealed override void OnDoActivity() => coroutineService.StartCoroutine(LoadAndComplete());

    /// <summary>Whoever leaves early does not want it any more, and what it would be put into has gone.</summary>
    protected override void OnExit() => coroutineService.StopCoroutine(loading);

    IEnumerator LoadAndComplete()
    {
        loading = coroutineService.StartCoroutine(Load());
        yield return loading;

        // Without it the next state could not do its work, and staying here would be an endless loading screen.
        if (loading.Error is null)
            Complete();
        else
            failureAlert.Show(GetType().Name);
    }
}
