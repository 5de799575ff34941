using System.Collections;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Brings the boss: he waits until all pests that are left have flown into him, and goes where his path begins.</summary>
public sealed class BossTransitionPresenter : Component
{
    const string BossTransitionViewTemplateName = "BossBattleTransitionView";
    const string BossTransitionMonsterViewTemplateName = "BossBattleMonsterTransitionView";
    const int TargetGroup = 6000;

    /// <summary>About as many pests as a lost wave leaves on both boards. The pool makes more when there are more.</summary>
    const int PreparedMonsters = 40;

    static int targetIdCounter;

    [Authored] PositionProvider positionProvider = null!;

    // Where he waits: in the middle of the board.
    [Authored] TargetItem playerBossPosition = null!, opponentBossPosition = null!;

    /// <summary>Seconds that he waits when nobody flies to him.</summary>
    [Authored] float defaultMonsterWaitingTime = 2;

    /// <summary>The ground trembles a little.</summary>
    [Authored] ItemAnimationContainer? landing;

    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IBalancingDataProvider balancing = null!;

    readonly Dictionary<AbstractItemAnimationContainer, List<AbstractItemAnimationContainer>> spawnedMonsterViews = [];

    protected override void OnEnabled()
    {
        playerBossPosition.OnSourceArrivedFn = opponentBossPosition.OnSourceArrivedFn = OnBossReachedStartPosition;
        messageHubService.Subscribe<BattleMessages.MatchStartedMessage>(PrepareMonsters, this);
        messageHubService.Subscribe<SimulationMessages.MonstersClearedMessage>(OnMonstersCleared, this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    /// <summary>All flying monsters are needed in the same moment, and to make them then took longer than a frame may.</summary>
    void PrepareMonsters(BattleMessages.MatchStartedMessage message)
    {
        if (!battleSimulationDataProvider.GetMatchContext().Waves.Any(static wave => wave.PossibleBosses.Count > 0))
            return;

        var pool = ItemAnimationObjectPool.Instance;
        var monsters = new List<AbstractItemAnimationContainer>();
        while (monsters.Count < PreparedMonsters && pool.Get(BossTransitionMonsterViewTemplateName, Transform) is { } monster)
            monsters.Add(monster);
        foreach (var monster in monsters)
            pool.Release(monster, releaseImmediately: true);
    }

    void OnMonstersCleared(SimulationMessages.MonstersClearedMessage message)
    {
        var state = simulationController.CurrentFrame.State;
        var bossId = state.GetWaveBossDefinitionId()!;
        var baseHealth = battleSimulationDataProvider.GetBossBaseHealth(state.GetCurrentWave());
        foreach (var player in state.Players)
            CreateBossTransitionView(player.OwnerId, bossId, baseHealth, message.Monsters);
    }

    void CreateBossTransitionView(PlayerId playerId, string bossId, int baseHealth, IReadOnlyList<MonsterEntity> monsters)
    {
        var targetId = new TargetId(TargetGroup, targetIdCounter++);
        var startPosition = IsOwn(playerId) ? playerBossPosition : opponentBossPosition;
        var container = ItemAnimationObjectPool.Instance.Get<ItemAnimationContainer>(BossTransitionViewTemplateName, out var boss, Transform);
        if (container is null || boss!.Get<BossTransitionView>() is not { } view)
            return;

        startPosition.Transform.Position = positionProvider.GetBoardPositions(IsOwn(playerId)).Transform.Position;
        container.TargetId = startPosition.TargetId;
        var sum = SpawnMonstersItemAnimationForTransition(container, monsters, bossId, playerId, targetId);
        view.InitializeView(playerId, targetId);
        view.SubscribeOnMaxCountReached(OnLastMonsterReachedBoss);
        var health = EntityFactory.GetMonsterHealth(balancing, bossId, baseHealth);
        view.TargetItem.SetAmount(health, health + sum);
        view.SetText(health);
        container.Play();
    }

    /// <returns>The health that he makes of theirs.</returns>
    long SpawnMonstersItemAnimationForTransition(
        AbstractItemAnimationContainer boss, IReadOnlyList<MonsterEntity> monsters, string bossId, PlayerId playerId, TargetId bossTargetId)
    {
        var views = new List<AbstractItemAnimationContainer>();
        long sum = 0;
        foreach (var monster in monsters)
        {
            if (monster.OwnerId != playerId)
                continue;
            var container = ItemAnimationObjectPool.Instance.Get(BossTransitionMonsterViewTemplateName, out var item, Transform);
            if (container is null)
                return 0;

            var health = (int)monster.Health.Value;
            var gain = EntityFactory.GetMonsterHealth(balancing, bossId, health);
            sum += gain;
            container.OptionalAmount = gain;
            container.TargetId = bossTargetId;
            item!.Transform.Position = positionProvider.GetPathPosition(monster.Position, IsOwn(playerId), monster.PathId);
            if (item.Get<BossTransitionMonsterView>() is { } view)
            {
                view.SetIcon(monster.DefinitionId);
                view.SetText(health);
            }

            views.Add(container);
        }

        spawnedMonsterViews[boss] = views;
        return sum;
    }

    void OnBossReachedStartPosition(AbstractItemAnimationContainer boss)
    {
        // When the battle is left on his way, everything that flies counts as arrived.
        if (!IsActiveAndEnabled || !spawnedMonsterViews.TryGetValue(boss, out var monsters))
            return;

        Land(boss.Get<BossTransitionView>()!);

        // Dead ones bring nothing: the count would never be full.
        if (monsters.TrueForAll(monster => monster.OptionalAmount <= 0))
            StartRoutine(GoOnAfterWaiting(boss.Get<BossTransitionView>()!));
        foreach (var monster in monsters)
            monster.Play();
    }

    /// <summary>The boss announces himself here; his fanfare sounds when he steps out of the burrow, five seconds later.</summary>
    void Land(BossTransitionView view)
    {
        var isOwn = IsOwn(view.PlayerId);
        view.Land(isOwn ? 1 : AudioController.RivalVolume);
        if (!isOwn)
            return;
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Boss_Roulette_Result, volume: 0.5f);
        landing?.Play();
    }

    IEnumerator GoOnAfterWaiting(BossTransitionView view)
    {
        yield return Wait.Seconds(defaultMonsterWaitingTime);
        OnLastMonsterReachedBoss(view);
    }

    void OnLastMonsterReachedBoss(BossTransitionView view)
    {
        view.UnsubscribeOnMaxCountReached(OnLastMonsterReachedBoss);
        var container = view.ItemAnimationContainer;
        if (!spawnedMonsterViews.Remove(container))
            return;
        if (positionProvider.GetBossSpawnTargetItem(IsOwn(view.PlayerId)) is { } spawn)
        {
            container.TargetId = spawn.TargetId;
            foreach (var flight in container.Animation.GetAll<FlyToTarget>())
                flight.TargetId = spawn.TargetId;
        }

        view.SetManualStepDone();
    }

    bool IsOwn(PlayerId playerId) => playerId == playerProvider.GetOwnPlayerId();
}
