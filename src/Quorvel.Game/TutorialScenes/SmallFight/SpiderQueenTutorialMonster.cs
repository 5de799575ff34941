using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Tutorials;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.TutorialScenes;

/// <summary>Stops regularly to lay eggs. The spiders hatch once the queen has moved on.</summary>
public sealed class SpiderQueenTutorialMonster(
    string baseTemplateName,
    Transform parent,
    TargetId targetId,
    float moveSpeed,
    TutorialMonsterPresenter monsterPresenter,
    ITutorialSceneObjectRegistry registry) : TutorialMonster(baseTemplateName, TemplateName, parent, targetId, moveSpeed)
{
    public const string TemplateName = "monster_bossTamer";
    const string Spider = "monster_spiderRegular";
    const string Eggs = "SpiderQueen_Eggs";
    const float FirstBreak = 4, LayEggDuration = 2, SpawnDelay = 0.3f;
    const int SpawnCount = 10, EggLaid = 10, EggHatches = 20;

    /// <summary>The queen's distance from the eggs at which they hatch, as a fraction of the path.</summary>
    static readonly Fix64 breedDistance = (Fix64)0.08;

    enum SpiderState
    {
        Normal,
        LayEgg,
        Breed,
        Spawning,
    }

    SpiderState state;
    float timeToNextPhase = FirstBreak;
    SceneObject? egg;
    Fix64 eggPosition;
    int spidersToSpawn;

    /// <summary>Seconds between two broods.</summary>
    public float LayEggInterval { get; set; } = FirstBreak;

    public override bool UpdatePosition(BoardPositions boardPositions)
    {
        timeToNextPhase -= Time.Delta;
        switch (state)
        {
            case SpiderState.Normal:
                egg ??= registry.GetUiElement(Eggs);
                egg?.SetActive(false);
                PlayAnimation(Animations.MonsterAnimations.Default);
                if (timeToNextPhase <= 0)
                    (state, timeToNextPhase) = (SpiderState.LayEgg, LayEggDuration);
                break;

            case SpiderState.LayEgg:
                PlayAnimation(Animations.MonsterAnimations.Ability);
                if (timeToNextPhase <= 0)
                    LayEgg(boardPositions);
                return false;

            case SpiderState.Breed when Position - eggPosition > breedDistance:
                PlayEgg(EggHatches);
                Hatch(left: SpawnCount - 1, key: 0);
                break;

            case SpiderState.Spawning when timeToNextPhase <= 0:
                Hatch(left: spidersToSpawn - 1, key: spidersToSpawn - 1);
                break;
        }
        return base.UpdatePosition(boardPositions);
    }

    void LayEgg(BoardPositions boardPositions)
    {
        eggPosition = Position;
        if (egg.IsAlive())
            egg.Transform.Position = boardPositions.RelativeToWorldPosition(Position, TutorialPathId);
        egg?.SetActive(true);
        PlayEgg(EggLaid);
        PlayAnimation(Animations.MonsterAnimations.Default);
        state = SpiderState.Breed;
    }

    void Hatch(int left, int key)
    {
        spidersToSpawn = left;
        monsterPresenter.SpawnMonster(Spider, key, Eggs).Position = eggPosition;
        (state, timeToNextPhase) = spidersToSpawn > 0 ? (SpiderState.Spawning, SpawnDelay) : (SpiderState.Normal, LayEggInterval);
    }

    void PlayEgg(int animation) => Animations.Play(egg?.Find<Animator>(), animation);
}
