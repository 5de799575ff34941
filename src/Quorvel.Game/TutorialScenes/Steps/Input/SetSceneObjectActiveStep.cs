using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class SetSceneObjectActiveStep : DirectTutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialObjectId;
    [Authored] readonly bool setActive;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute() => registry.GetUiElement(tutorialObjectId)?.SetActive(setActive);
}
