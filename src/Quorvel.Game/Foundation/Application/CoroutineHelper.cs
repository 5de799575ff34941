using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

static class CoroutineHelper
{
    /// <summary>
    /// Starts all routines within this call. The routine that it returns lasts until each of them has ended: one that fails or is
    /// stopped has ended too, so no loading screen waits for it.
    /// </summary>
    public static IEnumerator RunInParallel(ICoroutineService coroutineService, List<IEnumerator> coroutines)
    {
        return WaitForAll(coroutines.ConvertAll(coroutineService.StartCoroutine));

        static IEnumerator WaitForAll(List<Routine> routines)
        {
            foreach (var routine in routines)
                yield return routine;
        }
    }
}
