using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Stands on an object of its own that survives all scenes.</summary>
sealed class CoroutineService : Component, ICoroutineService, IDisposable
{
    public Routine StartCoroutine(IEnumerator routine) => StartRoutine(routine);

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
}
