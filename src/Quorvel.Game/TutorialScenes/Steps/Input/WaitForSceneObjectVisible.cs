using System.Collections;

namespace Quorvel.TutorialScenes;

sealed class WaitForSceneObjectVisible : SceneObjectStep
{
    public override IEnumerator Run()
    {
        while (!NamesNothing && GetSceneObject() is not { ActiveInHierarchy: true })
            yield return Polling.Wait;
    }
}
