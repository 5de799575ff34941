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
        // The groups above do not count: a view that still opens holds its buttons.
        yield return Wait.Until(() => GetSceneObject() is { ActiveInHierarchy: true } found && found.Get<DefaultButton>() is { Interactable: true });
    }
}
