namespace Quorvel.Audio;

/// <summary>The mixer's channels, which the sound settings mute.</summary>
public enum AudioChannelEnum
{
    Master = 0,
    Music = 1,
    GenericEffects = 2,
    BattleEffects = 3,
}

/// <summary>The effects of a category share a limited number of sources; while all are playing, further effects are dropped.</summary>
public enum AudioCategory
{
    CastleGeneric = 0,
    StaysOverContext = 1,
    BattleHitEffects = 2,
    BattleProjectiles = 3,
    BattleUnitAbilities = 4,
    BattleMonsterEffects = 5,
    BattleSpecialProjectiles = 6,
    BattleMageProjectiles = 7,
    BattleImportant = 8,
}

public interface IAudioService
{
    /// <summary>Pauses or resumes all audio.</summary>
    void EnableAudio(bool enable);

    /// <summary>Cross-fades from the current music.</summary>
    void PlayMusic(AudioContainer? container);
    void StopMusic();

    /// <param name="onComplete">Receives the name of the clip when it has ended.</param>
    /// <returns>null if all sources of the category are playing.</returns>
    Engine.AudioSource? PlaySoundEffect(AudioContainer? container, Action<string>? onComplete = null);

    /// <summary>Plays the sound at another volume or pitch.</summary>
    /// <param name="volume">A factor, like the pitch.</param>
    void PlaySoundEffect(AudioContainer? container, float volume, float pitch = 1);

    void TurnDownChannels(params ReadOnlySpan<AudioChannelEnum> channels);

    /// <param name="targetLevel">The absolute level in decibels, not a reduction.</param>
    /// <inheritdoc cref="TurnDownChannels(ReadOnlySpan{AudioChannelEnum})"/>
    void TurnDownChannels(float targetLevel, params ReadOnlySpan<AudioChannelEnum> channels);
    void TurnChannelsBackToBaseVolume(params ReadOnlySpan<AudioChannelEnum> channels);

    void SetMute(AudioChannelEnum channel, bool muted, bool writeToDisk);
    bool IsMuted(AudioChannelEnum channel);

    void CleanupEffectsOnCategory(AudioCategory category);
    void CleanUpBattleEffects();
    void CleanUpCastleEffects();
}
