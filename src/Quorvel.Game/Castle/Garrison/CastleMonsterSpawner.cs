using System.Numerics;
using Quorvel.Application;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ticks;

namespace Quorvel.Garrison;

/// <summary>Spawns monsters in the castle. The spawn rate grows with the number of garrison units.</summary>
sealed class CastleMonsterSpawner : Component
{
    const int TargetIdGroup = 1000;

    /// <summary>Each monster is drawn above the previous ones; the order restarts after the last value.</summary>
    const int FirstSortOrder = 100, LastSortOrder = 900;

    /// <summary>The ends of the line on which monsters spawn.</summary>
    [Authored] Transform minSpawnPosition = null!, maxSpawnPosition = null!;
    [Authored] Transform monsterParent = null!;

    /// <summary>The seconds between two monsters with a single garrison unit.</summary>
    [Authored] float spawnFrequencyForOneUnit = 10;
    [Authored] CastleMonsterDefinitions monsterDefinitions = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IGarrisonDataProvider garrison = null!;
    [Inject] readonly IItemAnimationObjectPool pool = null!;

    int targetIdCounter, monsterSortOrderCounter = FirstSortOrder;
    float currentSpawnDelayBetweenMonsters = 1, completeMonsterProbability, counter;

    /// <summary>The latest monster, which units without a target attack.</summary>
    public TargetId LastMonsterTargetId { get; private set; } = TargetId.Invalid;

    protected override void OnStart()
    {
        messageHub.Subscribe<CastleMessages.EnableGarrisonUnits>(_ => Setup(spawnNow: true), this);
        messageHub.Subscribe<GameStateMessages.MainMenuStateExitingMessage>(_ => ticks.Unsubscribe(Tick, TriggerType.OncePerFrame), this);
        Setup(spawnNow: false);
    }

    protected override void OnDestroyed()
    {
        ticks.Unsubscribe(Tick, TriggerType.OncePerFrame);
        messageHub.UnsubscribeAll(this);
    }

    void Setup(bool spawnNow)
    {
        LastMonsterTargetId = TargetId.Invalid;
        completeMonsterProbability = monsterDefinitions.MonstersToSpawn.Sum(monster => monster.Probability);
        if (spawnNow && DrawMonster() is { } monster)
            Spawn(monster);
        UpdateSpawnDelay();
        ticks.Subscribe(Tick, TriggerType.OncePerFrame);
    }

    /// <summary>The delay is infinite if there are no garrison units.</summary>
    void UpdateSpawnDelay() => currentSpawnDelayBetweenMonsters = spawnFrequencyForOneUnit / garrison.GetActiveGarrisonUnits().Count;

    void Tick(float dt)
    {
        // The castle is deactivated one frame before its release.
        if (!Owner.ActiveInHierarchy || currentSpawnDelayBetweenMonsters <= 0 || float.IsInfinity(currentSpawnDelayBetweenMonsters))
            return;
        counter += dt;
        if (counter <= currentSpawnDelayBetweenMonsters)
            return;
        counter -= currentSpawnDelayBetweenMonsters;
        UpdateSpawnDelay();
        if (DrawMonster() is { } monster)
            Spawn(monster);
    }

    CastleMonsterDefinition? DrawMonster()
    {
        float draw = Rnd.Value, sum = 0;
        foreach (var monster in monsterDefinitions.MonstersToSpawn)
        {
            if (monster.Probability <= 0)
                continue;
            sum += monster.Probability / completeMonsterProbability;
            if (draw <= sum)
                return monster;
        }
        return null;
    }

    void Spawn(CastleMonsterDefinition monster)
    {
        if (pool.Get(monster.GetCastleAssetId(), monsterParent) is not { } item)
            return;
        item.Transform.Position = Vector3.Lerp(minSpawnPosition.Position, maxSpawnPosition.Position, Rnd.Value);
        var view = item.Get<CastleMonsterView>()!;
        LastMonsterTargetId = view.TargetItem.TargetId = new(TargetIdGroup, targetIdCounter++);
        Animations.Play(view.CurrentAnimator, Animations.MonsterAnimations.Default);
        if (monsterSortOrderCounter > LastSortOrder)
            monsterSortOrderCounter = FirstSortOrder;
        view.MoveToTop(ref monsterSortOrderCounter);
        item.Play();
    }
}
