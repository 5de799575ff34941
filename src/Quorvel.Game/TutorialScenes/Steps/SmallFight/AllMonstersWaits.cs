using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class WaitForAllMonstersDeadStep : TutorialStep
{
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override IEnumerator Run()
    {
        yield return Wait.Until(() => monsterPresenter.Monsters.Count == 0);
    }
}

sealed class WaitForAllMonstersFrozenStep : TutorialStep
{
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override IEnumerator Run()
    {
        yield return Wait.Until(() => monsterPresenter.Monsters.TrueForAll(monster => monster.IsFrozen));
    }
}
