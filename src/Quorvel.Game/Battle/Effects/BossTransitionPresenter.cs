using System.Collections;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Animates the arrival of the boss: it waits until all remaining monsters have flown into it, then goes to the start of its path.</summary>
public sealed class BossTransitionPresenter : Component
{
    const string BossTransitionViewTemplateName = "BossBattleTransitionView";
    const string BossTransitionMonsterViewTemplateName = "BossBattleMonsterTransitionView";
    const int TargetGroup = 6000;

    /// <summary>About as many monsters as a lost wave leaves on both boards. The pool creates more if needed.</summary>
    const int PreparedMonsters = 40;

    static int targetIdCounter;

    [Authored] PositionProvider positionProvider = null!;

    // Where the boss waits, in the middle of each board.
    [Authored] TargetItem playerBossPosition = null!, opponentBossPosition = null!;

    /// <summary>Seconds that the boss waits if no monsters fly into it.</summary>
    [Authored] float defaultMonsterWaitingTime = 2;

    /// <summary>Shakes the ground slightly.</summary>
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

    /// <summary>Fills the pool in advance: all flying monsters are needed at once, and creating them then took longer than a frame.</summary>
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

    /// <returns>The health that the boss gains from the monsters.</returns>
    long SpawnMonstersItemAnimationForTransition(
        AbstractItemAnimationContainer boss, IReadOnlyList<MonsterEntity> monsters, string bossId, PlayerId playerId, TargetId bossTargetId)
    {
        var views = new List<AbstractItemAnimationContainer>();
        long sum = 0;
        foreach (var monster in monsters)
        {
            // Monsters killed in this tick are still in the list, with negative health.
            if (monster.OwnerId != playerId || monster.Health.Value <= 0)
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
        // When the battle is left during the animation, all flying items report their arrival.
        if (!IsActiveAndEnabled || !spawnedMonsterViews.TryGetValue(boss, out var monsters))
            return;

        Land(boss.Get<BossTransitionView>()!);

        // If no monster adds any health, the count never reaches its maximum.
        if (monsters.TrueForAll(monster => monster.OptionalAmount <= 0))
            StartRoutine(GoOnAfterWaiting(boss.Get<BossTransitionView>()!));
        foreach (var monster in monsters)
            monster.Play();
    }

    /// <summary>Plays the landing and its sound. The boss's fanfare follows five seconds later, when it comes out of the burrow.</summary>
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
