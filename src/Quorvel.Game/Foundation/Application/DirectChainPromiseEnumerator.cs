using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Resumes outer routines in the frame in which their inner routine ends, up to a limit.</summary>
public sealed class DirectChainPromiseEnumerator(Component host, IEnumerator routine, int maxIterationsInSameFrame) : PromiseEnumerator(host, routine)
{
    int iterationsInSameFrame;

    protected override bool MustParentWait()
    {
        if (++iterationsInSameFrame <= maxIterationsInSameFrame)
            return false;

        iterationsInSameFrame = 0;
        return true;
    }
}
