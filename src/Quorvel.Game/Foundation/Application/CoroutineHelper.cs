using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

static class CoroutineHelper
{
    /// <summary>
    /// Starts all routines immediately. The returned routine ends once each of them has ended. Failed and stopped routines count as ended, so they
    /// can't block a loading screen.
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
