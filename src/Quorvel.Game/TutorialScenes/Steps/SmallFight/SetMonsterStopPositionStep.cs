using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Without a specific position, monsters stop where the furthest one is now.</summary>
sealed class SetMonsterStopPositionStep : DirectTutorialStep
{
    [Authored] readonly bool active;
    [Authored] readonly string positionId = "";
    [Authored] readonly bool useSpecificPosition;
    [Authored] readonly float positionOnPath;
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override void Execute()
    {
        if (!active)
            monsterPresenter.RemoveStopPosition(positionId);
        else if (useSpecificPosition)
            monsterPresenter.AddMonsterStopPosition(positionId, (Fix64)positionOnPath, forceMonstersBack: false);
        else
            monsterPresenter.AddMonsterStopPositionAtFurthestMonsterPosition(positionId);
    }
}
