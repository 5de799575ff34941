using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Registers objects that don't register themselves.</summary>
sealed class AddTutorialSceneObjectToRegistryStep : TutorialStep
{
    [Authored] readonly string sceneObjectName = "";
    [Authored] readonly string tutorialSceneObjectKey = "";
    [Authored] readonly string group = "";
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    SceneObject? found;

    public override IEnumerator Run()
    {
        yield return Wait.Until(() => (found = Scenes.FindActive(sceneObjectName)) is not null);
        registry.AddUiElement(tutorialSceneObjectKey, group, found!);
    }

    protected override void OnDisabled()
    {
        if (found is not null)
            registry.RemoveUiElement(tutorialSceneObjectKey, group, found);
    }
}
