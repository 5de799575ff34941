using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Hides a part of a screen while the tutorial runs, or shows it again.</summary>
sealed class SetUiElementsVisibilityStep : TutorialStep
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    [Authored] readonly TutorialObjectKey name;
    [Authored] readonly bool isVisible;
    [Inject] readonly ITutorialService tutorialService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override IEnumerator Run()
    {
        foreach (var (key, sceneObject) in registry.GetAllUiElements())
            if (!sceneObject.IsAlive())
                logger.Error($"The object '{key}' no longer exists and should have been removed from the registry.");
        tutorialService.SaveUiElementVisibility(name, isVisible);
        if (registry.GetUiElement(name)?.Get<CanvasGroup>() is { } group)
            (group.Alpha, group.BlocksRaycasts) = (isVisible ? 1 : 0, isVisible);
        yield break;
    }
}
