using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>
/// Animates the units' reactions: they cheer when the last monster of a battle is gone, without waiting for the wave's last seconds
/// as the battle does. They droop after a defeat, and those that could merge hop when the board is full.
/// </summary>
public sealed class HeroMoods : Component
{
    const float SecondsUntilCheer = 0.3f;
    const float SecondsBetweenHeroes = 0.06f;
    const float SecondsBetweenPairs = 0.04f;

    /// <summary>Decibels. The music is quieter during the jingle.</summary>
    const float MusicLevel = -8;

    [Authored] UnitPresenter unitPresenter = null!;
    [Authored] ParticleSystem? stars;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;

    float secondsWithoutPests;
    bool isOver;

    protected override void OnEnabled()
    {
        messageHubService.Subscribe<BattleMessages.MatchEndedMessage>(OnMatchEnded, this);
        messageHubService.Subscribe<BattleMessages.RestartBattleMessage>(_ => (isOver, secondsWithoutPests) = (false, 0), this);
        messageHubService.Subscribe<BattleMessages.NoRoomForUnitMessage>(_ => ShowPairs(), this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (isOver || !simulationController.IsAllowedToUpdate || !IsLastPestGone())
            return;
        secondsWithoutPests += dt;
        if (secondsWithoutPests >= SecondsUntilCheer)
            Cheer();
    }

    bool IsLastPestGone()
    {
        var state = simulationController.CurrentFrame.State;
        return state.Monsters.Count == 0
            && state.GetCurrentWavePhase() == WavePhaseType.NormalMonster
            && battleSimulationDataProvider.GetMatchContext().UseFiniteWaves
            && state.GetCurrentWave() >= battleSimulationDataProvider.GetWaveCount()
            && state.GetSystemState<WaveSystemState>() is { WaveBossDefinitionId: null, GlobalSpawnQueue.IsEmpty: true };
    }

    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        var own = playerProvider.GetOwnPlayerId();
        if (message.Data.WinningPlayerId != own)
            Play(Animations.UnitAnimations.Sad, OwnHeroes, SecondsBetweenHeroes);
        else if (!isOver)
            Cheer();
        isOver = true;

        foreach (var rival in battleSimulationDataProvider.GetMatchContext().Players.Where(player => player.Id != own))
        {
            var hasWon = message.Data.WinningPlayerId == rival.Id;
            Play(hasWon ? Animations.UnitAnimations.Celebration : Animations.UnitAnimations.Sad, GetHeroes(rival.Id), SecondsBetweenHeroes);
        }
    }

    void Cheer()
    {
        isOver = true;
        Play(Animations.UnitAnimations.Celebration, OwnHeroes, SecondsBetweenHeroes);
        if (stars is not null)
        {
            // Above the local player's slots, which are elsewhere in a duel.
            var slots = positionProvider.GetUnitPositions(playerProvider.GetOwnPlayerId());
            stars.Transform.Position =
                (positionProvider.GetUnitWorldPosition(slots[0], isOwnUnit: true) + positionProvider.GetUnitWorldPosition(slots[^1], isOwnUnit: true)) / 2;
            stars.Play();
        }

        audioService.TurnDownChannels(MusicLevel, AudioChannelEnum.Music);
    }

    void ShowPairs()
    {
        var heroes = OwnHeroes;
        Play(
            Animations.UnitAnimations.ManaUpgrade,
            heroes.FindAll(hero => heroes.Exists(other => other != hero && AreMergeable(hero, other))),
            SecondsBetweenPairs);
    }

    bool AreMergeable(UnitView start, UnitView end) =>
        battleSimulationDataProvider.AreUnitsMergeable(GetEntity(start), GetEntity(end), logError: false);

    IReadOnlyUnitEntity? GetEntity(UnitView view) =>
        simulationController.CurrentFrame.State.GetEntity(view.EntityId, EntityType.Unit) as IReadOnlyUnitEntity;

    List<UnitView> OwnHeroes => GetHeroes(playerProvider.GetOwnPlayerId());

    List<UnitView> GetHeroes(PlayerId player) => [.. unitPresenter.GetUnitViewsForPlayer(player)?.Values ?? Enumerable.Empty<UnitView>()];

    /// <summary>One after the other, from left to right.</summary>
    void Play(Animations.UnitAnimations animation, List<UnitView> heroes, float secondsBetween)
    {
        var sequence = new Engine.Sequence();
        foreach (var hero in heroes.OrderBy(static hero => hero.Transform.Position.X))
            sequence.Call(() => Animations.Play(hero.CurrentAnimator, animation)).Wait(secondsBetween);
        sequence.On(this);
    }
}
