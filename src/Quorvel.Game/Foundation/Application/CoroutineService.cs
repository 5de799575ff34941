using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Runs coroutines on a scene object of its own, which survives scene changes.</summary>
sealed class CoroutineService : Component, ICoroutineService, IDisposable
{
    public Routine StartCoroutine(IEnumerator routine) => StartRoutine(routine);

    public Routine StartCoroutine(string methodName, object? value = null) => throw new NotSupportedException(
        $"Starting a coroutine by its name ({methodName}) is not supported by the system. Use the overload that takes an enumerator.");

    /// <summary>Starts a routine whose success or failure others can observe.</summary>
    public PromiseEnumerator StartCoroutineWithPromise(IEnumerator routine) => Start(new PromiseEnumerator(this, routine));

    public DirectChainPromiseEnumerator StartCoroutineWithDirectChainPromise(IEnumerator routine, int maxIterationsInSameFrame) =>
        Start(new DirectChainPromiseEnumerator(this, routine, maxIterationsInSameFrame));

    public void StopCoroutine(Routine? coroutine) => StopRoutine(coroutine);

    // Services are disposed in no particular order on exit, so others may stop their routines after this one is destroyed.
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
