using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class PositionSceneObjectOnMonsterPathStep : DirectTutorialStep
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    [Authored] readonly string tutorialObjectId = "";

    /// <summary>Relative to the monster that has come furthest.</summary>
    [Authored] readonly float offsetToPosition;
    [Authored] readonly bool useSpecificPosition;
    [Authored] readonly float positionOnPath;
    [Authored] readonly int pathId;
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute()
    {
        if (registry.GetUiElement(tutorialObjectId) is not { } sceneObject)
        {
            logger.Error($"The object '{tutorialObjectId}' was null in the tutorial registry and should have been removed.");
            return;
        }
        var position = useSpecificPosition ? (Fix64)positionOnPath : monsterPresenter.GetFurthestMonsterPosition() + (Fix64)offsetToPosition;
        sceneObject.Transform.Position = monsterPresenter.ConvertPathToWorldPosition(position, pathId);
    }
}
