using System.Collections;
using System.Globalization;
using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.TutorialScenes;

/// <summary>The monsters of the small fight. They spawn at intervals, or when a step requests it.</summary>
public sealed class TutorialMonsterPresenter : TutorialEntityPresenter
{
    const int TargetGroup = 6000;

    [Authored] readonly BoardPositions boardPositions = null!;
    [Inject] readonly ITutorialSceneObjectRegistry tutorialRegistry = null!;

    readonly Dictionary<string, float> moveSpeedPerType = [];
    readonly Dictionary<string, Fix64> stopPositions = [];
    int seed, monsterTargetId;
    float spawnCounter, randomSpawnFrequencyOffset;

    /// <summary>In seconds; 0 disables automatic spawning.</summary>
    [Authored] public float MonsterSpawnFrequency { get; set; } = 1;

    /// <summary>The maximum random deviation from the spawning interval, in seconds.</summary>
    [Authored] public float RandomSpawnFrequencyOffsetRange { get; set; } = 0.1f;

    /// <summary>As a fraction of the path per second.</summary>
    [Authored] public float MonsterSpeed { get; set; } = 0.07f;

    /// <summary>Seconds.</summary>
    [Authored] public float FreezeDuration { get; set; } = 2;

    /// <summary>Monsters that reach this position on the path die.</summary>
    public Fix64 KillAtPosition { get; set; } = Fix64.One;

    /// <summary>Sorted by position, the furthest first.</summary>
    public List<TutorialMonster> Monsters { get; } = [];
    public override IEnumerable<TutorialEntity> Entities => Monsters;

    public IEnumerator Init(IEnumerable<MonsterAsset> monsterAssets)
    {
        EntityIds.AddRange(monsterAssets.Select(asset => asset.MonsterId));
        yield return LoadAssets();
    }

    // ------------------------------------------------------------------ every frame

    protected override void Tick(float battleTime)
    {
        SpawnInTime();
        for (int i = Monsters.Count - 1; i >= 0; i--)
            if (Monsters[i].UpdatePosition(boardPositions))
                KillMonster(i);
        Monsters.Sort(static (a, b) => b.Position.CompareTo(a.Position));
        for (int i = Monsters.Count - 1; i >= 0; i--)
            UpdateMonster(i, battleTime);
    }

    void SpawnInTime()
    {
        if (MonsterSpawnFrequency <= 0)
            return;
        spawnCounter += Time.Delta;
        if (spawnCounter <= MonsterSpawnFrequency + randomSpawnFrequencyOffset)
            return;
        randomSpawnFrequencyOffset = PseudoRandom.GetFloatInRange(seed, -RandomSpawnFrequencyOffsetRange, RandomSpawnFrequencyOffsetRange);
        spawnCounter = 0;
        int kind = PseudoRandom.GetIntInRange(seed, 0, EntityIds.Count);
        SpawnMonster(EntityIds[kind], ++seed, TutorialMonster.Group);
    }

    void UpdateMonster(int index, float battleTime)
    {
        var monster = Monsters[index];
        if (monster.IsFrozen && monster.FreezeStartTime + FreezeDuration < battleTime)
        {
            monster.Thaw();
            monster.RemoveVisualEffect(VfxColdMage);
        }
        if (monster.Position < KillAtPosition)
        {
            monster.UpdateView();
            return;
        }
        KillMonster(index);
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Monster_Death);
    }

    // ------------------------------------------------------------------ spawning and removing

    public TutorialMonster SpawnMonster(string templateName, int key, string group) =>
        SpawnMonster(templateName, key.ToString(CultureInfo.InvariantCulture), group);

    public TutorialMonster SpawnMonster(string templateName, string key, string group)
    {
        float speed = moveSpeedPerType.GetValueOrDefault(templateName, MonsterSpeed);
        var targetId = new TargetId(TargetGroup, monsterTargetId++);
        TutorialMonster monster;
        if (templateName == SpiderQueenTutorialMonster.TemplateName)
            monster = new SpiderQueenTutorialMonster(baseEntityTemplateName, Transform, targetId, speed, this, tutorialRegistry);
        else
        {
            monster = new(baseEntityTemplateName, templateName, Transform, targetId, speed);
            monster.UpdatePosition(boardPositions);
        }

        monster.TutorialSceneObject.UpdateRegistry(key, group);
        Monsters.Add(monster);
        foreach (var (id, stop) in stopPositions)
            monster.AddStopPosition(id, stop, forceMonstersBack: false);
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Monster_Spawn);
        return monster;
    }

    /// <summary>Removes a monster without playing a sound.</summary>
    public void KillMonster(int index)
    {
        var monster = Monsters[index];
        Monsters.RemoveAt(index);
        // Frees the key for the next monster.
        monster.TutorialSceneObject.UpdateRegistry("", "");
        monster.Release();
    }

    public void KillMonster(TutorialMonster monster) => KillMonster(Monsters.IndexOf(monster));

    public TutorialMonster? GetMonster(int id) => Monsters.Find(monster => monster.TargetId.Id == id);

    /// <summary>The monster behind this one.</summary>
    public TutorialMonster? GetNextMonster(TargetId targetId)
    {
        int index = Monsters.FindIndex(monster => monster.TargetId == targetId);
        return index >= 0 && index + 1 < Monsters.Count ? Monsters[index + 1] : null;
    }

    // ------------------------------------------------------------------ speed and stops

    public void SetMoveSpeedForType(string monsterType, float moveSpeed)
    {
        moveSpeedPerType[monsterType] = moveSpeed;
        foreach (var monster in Monsters)
            if (monster.MonsterType == monsterType)
                monster.MoveSpeed = moveSpeed;
    }

    /// <summary>Monster types with a speed of their own keep it.</summary>
    public void SetMoveSpeed(float moveSpeed)
    {
        MonsterSpeed = moveSpeed;
        foreach (var monster in Monsters)
            if (!moveSpeedPerType.ContainsKey(monster.MonsterType))
                monster.MoveSpeed = moveSpeed;
    }

    public void SetSpiderSpawnInterval(float interval)
    {
        foreach (var queen in Monsters.OfType<SpiderQueenTutorialMonster>())
            queen.LayEggInterval = interval;
    }

    /// <exception cref="ArgumentException">There is already a stop with this id.</exception>
    public void AddMonsterStopPosition(string id, Fix64 position, bool forceMonstersBack)
    {
        stopPositions.Add(id, position);
        foreach (var monster in Monsters)
            monster.AddStopPosition(id, position, forceMonstersBack);
    }

    public void AddMonsterStopPositionAtFurthestMonsterPosition(string id) =>
        AddMonsterStopPosition(id, GetFurthestMonsterPosition(), forceMonstersBack: true);

    public void RemoveStopPosition(string id)
    {
        stopPositions.Remove(id);
        foreach (var monster in Monsters)
            monster.RemoveStopPosition(id);
    }

    public Fix64 GetFurthestMonsterPosition()
    {
        var furthest = Fix64.Zero;
        foreach (var monster in Monsters)
            if (monster.Position > furthest)
                furthest = monster.Position;
        return furthest;
    }

    public Vector3 ConvertPathToWorldPosition(Fix64 pathPosition, int pathId) => boardPositions.RelativeToWorldPosition(pathPosition, pathId);
}
