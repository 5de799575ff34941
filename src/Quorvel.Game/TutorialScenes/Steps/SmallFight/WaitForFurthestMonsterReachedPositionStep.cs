using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class WaitForFurthestMonsterReachedPositionStep : TutorialStep
{
    public enum PositionCheckType
    {
        WaitUntilBefore,
        WaitUntilAfter,
    }

    [Authored] readonly float pathPosition;
    [Authored] readonly PositionCheckType checkType;
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override IEnumerator Run()
    {
        var target = (Fix64)pathPosition;
        for (bool isReached = false; monsterPresenter.Monsters.Count > 0 && !isReached;)
        {
            var furthest = monsterPresenter.GetFurthestMonsterPosition();
            isReached = checkType == PositionCheckType.WaitUntilAfter ? furthest > target : furthest < target;
            yield return null;
        }
    }
}
