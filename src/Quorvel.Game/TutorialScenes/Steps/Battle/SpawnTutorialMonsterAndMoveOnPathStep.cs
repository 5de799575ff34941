using System.Collections;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Shows a monster that walks along the path without being part of the battle.</summary>
sealed class SpawnTutorialMonsterAndMoveOnPathStep : TutorialStep
{
    [Authored] readonly string templateName = "";
    [Authored] readonly float moveSpeed;
    [Authored] readonly int pathId;
    [Authored] readonly bool setTutorialObjectKey;
    [Authored] readonly string tutorialSceneObjectKey = "";
    [Authored] readonly string tutorialSceneObjectGroup = "";
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    Fix64 position;

    public override IEnumerator Run()
    {
        var container = ItemAnimationObjectPool.Instance.Get<ItemAnimationContainer>(templateName, out var sceneObject)!;
        var view = sceneObject!.Get<MonsterView>()!;
        container.Play();
        view.SetHealth(0, false);
        if (setTutorialObjectKey)
            registry.AddUiElement(tutorialSceneObjectKey, tutorialSceneObjectGroup, sceneObject);

        while ((position += (Fix64)(moveSpeed * Time.Delta)) < Fix64.One)
        {
            view.PathPosition = (float)position;
            view.Position = positionProvider.GetPathPosition(position, isOnOwnPath: true, pathId);
            view.UpdateSpeed(moveSpeed);
            view.UpdateFacingDirection();
            yield return null;
        }
    }
}
