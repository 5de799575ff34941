using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Returns from a chain of inner routines within one frame, up to a limit.</summary>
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
