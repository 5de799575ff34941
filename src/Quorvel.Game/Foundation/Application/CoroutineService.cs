using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Stands on an object of its own that survives all scenes.</summary>
sealed class CoroutineService : Component, ICoroutineService, IDisposable
{
    public Routine StartCoroutine(IEnumerator routine) => StartRoutine(routine);

    public Routine StartCoroutine(string methodName, object? value = null) => throw new NotSupportedException(
        $"Starting a coroutine by its name ({methodName}) is not supported by the system. Use the overload that takes an enumerator.");

    /// <summary>For work whose outcome others want to hear of, errors included.</summary>
    public PromiseEnumerator StartCoroutineWithPromise(IEnumerator routine) => Start(new PromiseEnumerator(this, routine));

    public DirectChainPromiseEnumerator StartCoroutineWithDirectChainPromise(IEnumerator routine, int maxIterationsInSameFrame) =>
        Start(new DirectChainPromiseEnumerator(this, routine, maxIterationsInSameFrame));

    public void StopCoroutine(Routine? coroutine) => StopRoutine(coroutine);

    // At the end of the game services are disposed in any order, and some stop their work after this one is gone.
    public void StopCoroutine(IEnumerator routine)
    {
        if (this.IsAlive())
            StopRoutine(routine);
    }

    public void StopAllCoroutines()
    {
        if (this.IsAlive())
            StopAllRoutines();
    }

    public void Dispose()
    {
        if (this.IsAlive())
            DestroyNow(Owner);
    }

    T Start<T>(T promise) where T : PromiseEnumerator
    {
        StartRoutine(promise);
        return promise;
    }
}
