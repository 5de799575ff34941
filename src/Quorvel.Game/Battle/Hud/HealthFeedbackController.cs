using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Shakes the ground when the local player loses a heart.</summary>
public sealed class HealthFeedbackCameraShake : Component
{
    [Authored] ItemAnimationContainer itemAnimationContainer = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    protected override void OnEnabled() => messageHubService.Subscribe<BattleMessages.PlayerHealthChangedMessage>(Play, this);
    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    void Play(BattleMessages.PlayerHealthChangedMessage message)
    {
        if (message.PlayerId == playerProvider.GetOwnPlayerId() && message.NewHealth < message.OldHealth)
            itemAnimationContainer.Play();
    }
}

/// <summary>Flashes on the side of the player who was hit, even if a shield absorbed the hit.</summary>
public sealed class HealthFeedbackController : Component
{
    [Authored] ClipPlayer playerAnimation = null!, opponentAnimation = null!, pveAnimation = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;

    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    readonly HashSet<(PlayerId Player, string PowerUp)> activeShields = [];

    /// <summary>The frame in which a shield of the player last ended. Its end lowers the total shield like a hit, but must not be shown as one.</summary>
    readonly Dictionary<PlayerId, int> shieldEnds = [];

    protected override void OnEnabled()
    {
        messageHubService.Subscribe<SimulationMessages.PowerUpShieldChangedMessage>(ToggleShield, this);
        messageHubService.Subscribe<BattleMessages.PlayerHealthChangedMessage>(ShowHeartFeedback, this);
        messageHubService.Subscribe<BattleMessages.PlayerShieldChangedMessage>(ShowShieldFeedback, this);
        messageHubService.Subscribe<BattleMessages.RestartBattleMessage>(_ => activeShields.Clear(), this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    void ShowHeartFeedback(BattleMessages.PlayerHealthChangedMessage message)
    {
        if (message.NewHealth < message.OldHealth)
            PlayAnimation(message.PlayerId);
    }

    void ShowShieldFeedback(BattleMessages.PlayerShieldChangedMessage message)
    {
        var player = message.PlayerId;
        var hasShield = activeShields.Contains((player, PowerUpIds.Fortification)) || activeShields.Contains((player, PowerUpIds.Endurance));
        if (message.NewShield >= message.OldShield || !hasShield || shieldEnds.GetValueOrDefault(player) == Time.Frame)
            return;
        PlayAnimation(player);
        var volume = player == playerProvider.GetOwnPlayerId() ? 1 : AudioController.RivalVolume;
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Unit_Placement, 0.9f * volume, pitch: 0.7f);
    }

    /// <summary>The message is sent both when a shield begins and when it ends.</summary>
    void ToggleShield(SimulationMessages.PowerUpShieldChangedMessage message)
    {
        var shield = (message.PlayerId, message.SourceDefinitionId);
        if (activeShields.Remove(shield))
            shieldEnds[message.PlayerId] = Time.Frame;
        else
            activeShields.Add(shield);
    }

    void PlayAnimation(PlayerId playerId)
    {
        var animation = battleSimulationDataProvider.IsPveBattle() ? pveAnimation
            : playerId == playerProvider.GetOwnPlayerId() ? playerAnimation
            : opponentAnimation;
        animation.Play();
    }
}
