using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Moves the position at which monsters die, so that they die one after the other.</summary>
sealed class SetMonsterKillPositionStep : TutorialStep
{
    [Authored] readonly float killAtPosition;
    [Authored] readonly float duration;
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override IEnumerator Run()
    {
        float start = (float)monsterPresenter.KillAtPosition;
        for (float elapsed = 0; elapsed < duration; elapsed += Time.Delta)
        {
            monsterPresenter.KillAtPosition = (Fix64)(start + ((killAtPosition - start) * elapsed / duration));
            yield return null;
        }
    }
}
