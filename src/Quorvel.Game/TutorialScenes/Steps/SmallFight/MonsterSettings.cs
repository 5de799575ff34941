using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class MakeAllMonstersValidTargetsStep : DirectTutorialStep
{
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override void Execute()
    {
        foreach (var monster in monsterPresenter.Monsters)
            monster.ResetValidTargetAndKills();
    }
}

sealed class SetMonsterHealthStep : DirectTutorialStep
{
    [Authored] readonly int health = 20;
    [Authored] readonly bool useSpecificMonster;
    [Authored] readonly string monsterId = "";
    [Inject] readonly TutorialUnitPresenter unitPresenter = null!;

    public override void Execute() => unitPresenter.Health[useSpecificMonster ? monsterId : TutorialUnitPresenter.AllOthers] = health;
}

sealed class SetMonsterMoveSpeedStep : DirectTutorialStep
{
    [Authored] readonly float moveSpeed = 0.07f;
    [Authored] readonly bool useSpecificType;
    [Authored] readonly string monsterId = "";
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override void Execute()
    {
        if (useSpecificType)
            monsterPresenter.SetMoveSpeedForType(monsterId, moveSpeed);
        else
            monsterPresenter.SetMoveSpeed(moveSpeed);
    }
}

sealed class SetMonsterSpawnFrequencyStep : TutorialStep
{
    [Authored] readonly float spawnFrequency = 2;
    [Authored] readonly float randomSpawnFrequencyOffsetRange = 0.1f;
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override IEnumerator Run()
    {
        monsterPresenter.MonsterSpawnFrequency = spawnFrequency;
        monsterPresenter.RandomSpawnFrequencyOffsetRange = randomSpawnFrequencyOffsetRange;
        yield break;
    }
}

sealed class SetSpiderQueenValuesStep : TutorialStep
{
    [Authored] readonly float spawnInterval = 3;
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override IEnumerator Run()
    {
        monsterPresenter.SetSpiderSpawnInterval(spawnInterval);
        yield break;
    }
}

sealed class SetColdMageFreezeDurationStep : DirectTutorialStep
{
    [Authored] readonly float freezeDuration;
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override void Execute() => monsterPresenter.FreezeDuration = freezeDuration;
}
