using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

sealed class WaitForFlyingResourceFinishedStep : TutorialStep
{
    [Inject] readonly IFlyingResourceDataProvider flyingResources = null!;

    public override IEnumerator Run()
    {
        yield return Wait.While(flyingResources.HasActiveFlyingResources);
    }
}
