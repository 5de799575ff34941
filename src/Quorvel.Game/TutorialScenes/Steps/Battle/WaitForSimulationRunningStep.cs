using System.Collections;
using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class WaitForSimulationRunningStep : TutorialStep
{
    [Inject] readonly SimulationController simulationController = null!;

    public override IEnumerator Run()
    {
        yield return Wait.Until(() => simulationController.IsAllowedToUpdate);
    }
}
