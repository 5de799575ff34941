using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

sealed class WaitForButtonInteractableStep : SceneObjectStep
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    public override IEnumerator Run()
    {
        if (NamesNothing)
        {
            logger.Error($"{nameof(WaitForButtonInteractableStep)} needs {nameof(sceneObjectName)} or {nameof(tutorialSceneObjectKey)}.");
            yield break;
        }
        // Ignores the groups above the button, which disable it while its view is still opening.
        yield return Wait.Until(() => GetSceneObject() is { ActiveInHierarchy: true } found && found.Get<DefaultButton>() is { Interactable: true });
    }
}
