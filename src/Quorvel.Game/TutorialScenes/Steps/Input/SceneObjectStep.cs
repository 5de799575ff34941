using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Finds an object by its name in the scenes, or by its key.</summary>
abstract class SceneObjectStep : TutorialStep
{
    [Authored] protected readonly string sceneObjectName = "";
    [Authored] protected readonly TutorialObjectKey tutorialSceneObjectKey;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    protected bool NamesNothing => sceneObjectName.Length == 0 && tutorialSceneObjectKey == "";

    protected SceneObject? GetSceneObject() =>
        sceneObjectName.Length > 0 ? Scenes.FindActive(sceneObjectName) : registry.GetUiElement(tutorialSceneObjectKey);
}

static class Polling
{
    /// <summary>For conditions that needn't be checked every frame.</summary>
    public static readonly object Wait = Engine.Wait.Seconds(0.1f);
}
