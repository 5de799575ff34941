using System.Collections;
using Quorvel.Assets;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

// ------------------------------------------------------------------ pests

sealed class KillAllMonstersStep : DirectTutorialStep
{
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    public override void Execute()
    {
        for (int i = monsterPresenter.Monsters.Count - 1; i >= 0; i--)
            monsterPresenter.KillMonster(i);
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Monster_Death);
    }
}

/// <summary>The one that has come furthest.</summary>
sealed class KillFirstMonsterOnLaneStep : DirectTutorialStep
{
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override void Execute()
    {
        if (monsterPresenter.Monsters.Count > 0)
            monsterPresenter.KillMonster(0);
    }
}

sealed class MakeAllMonstersValidTargetsStep : DirectTutorialStep
{
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override void Execute()
    {
        foreach (var monster in monsterPresenter.Monsters)
            monster.ResetValidTargetAndKills();
    }
}

sealed class SpawnSpecificMonsterStep : TutorialStep
{
    [Authored] readonly string templateName = "";
    [Authored] readonly string optionalTutorialObjectKey = "";
    [Authored] readonly string optionalTutorialObjectGroup = "";
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;

    public override IEnumerator Run()
    {
        yield return assetLoader.LoadAssetsByLabel<SceneObject>(templateName);
        monsterPresenter.SpawnMonster(templateName, optionalTutorialObjectKey, optionalTutorialObjectGroup);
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

/// <summary>Without a place of its own, the pests stop where the first of them is now.</summary>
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

/// <summary>Moves the place where pests die, so that they fall one after the other.</summary>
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

sealed class PositionSceneObjectOnMonsterPathStep : DirectTutorialStep
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    [Authored] readonly string tutorialObjectId = "";

    /// <summary>From the pest that has come furthest.</summary>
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

// ------------------------------------------------------------------ heroes

sealed class SpawnSpecificTutorialUnitStep : TutorialStep
{
    [Authored] readonly string templateName = "";
    [Authored] readonly bool useSpecificPosition;
    [Authored] readonly IntVector2 position;
    [Authored] readonly int mergeRank = 1;
    [Inject] readonly TutorialUnitPresenter unitPresenter = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;

    public override IEnumerator Run()
    {
        yield return assetLoader.LoadAssetsByLabel<SceneObject>(templateName);
        if (useSpecificPosition)
            unitPresenter.SpawnUnit(templateName, new(gridIndex: 0, position, lockedByTutorial: false), mergeRank);
        else
            unitPresenter.SpawnUnitAtRandomPosition(templateName, mergeRank);
    }
}

sealed class SetDamageForUnitStep : DirectTutorialStep
{
    [Authored] readonly int damage = 30;
    [Authored] readonly bool useSpecificUnit;
    [Authored] readonly string unitId = "";
    [Inject] readonly TutorialUnitPresenter unitPresenter = null!;

    public override void Execute() => unitPresenter.Damage[useSpecificUnit ? unitId : TutorialUnitPresenter.AllOthers] = damage;
}

sealed class SetUnitShootFrequencyStep : TutorialStep
{
    [Authored] readonly List<UnitFrequencyData> unitsFrequencyData = [];
    [Inject] readonly TutorialUnitPresenter unitPresenter = null!;

    public override IEnumerator Run()
    {
        foreach (var data in unitsFrequencyData)
            unitPresenter.UpdateShootFrequency(data);
        yield break;
    }
}

sealed class SetProjectileDurationStep : TutorialStep
{
    [Authored] readonly float duration = 0.3f;
    [Inject] readonly TutorialProjectilePresenter projectilePresenter = null!;

    public override IEnumerator Run()
    {
        projectilePresenter.ProjectileDuration = duration;
        yield break;
    }
}

sealed class SetColdMageFreezeDurationStep : DirectTutorialStep
{
    [Authored] readonly float freezeDuration;
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override void Execute() => monsterPresenter.FreezeDuration = freezeDuration;
}

// ------------------------------------------------------------------ waiting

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
