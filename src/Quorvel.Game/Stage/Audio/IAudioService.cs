namespace Quorvel.Audio;

/// <summary>The player's volume switches work on these.</summary>
public enum AudioChannelEnum
{
    Master = 0,
    Music = 1,
    GenericEffects = 2,
    BattleEffects = 3,
}

/// <summary>Effects of one category share a few sources: when all of them sound, the next one is dropped.</summary>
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
    /// <summary>Holds everything that sounds, or lets it go on.</summary>
    void EnableAudio(bool enable);

    /// <summary>Fades over from whatever plays.</summary>
    void PlayMusic(AudioContainer? container);
    void StopMusic();

    /// <param name="onComplete">Receives the name of the clip when it has ended.</param>
    /// <returns>null when the sound was dropped.</returns>
    Engine.AudioSource? PlaySoundEffect(AudioContainer? container, Action<string>? onComplete = null);

    /// <summary>The same sound from further away, or on another note.</summary>
    /// <param name="volume">A factor, like the pitch.</param>
    void PlaySoundEffect(AudioContainer? container, float volume, float pitch = 1);

    void TurnDownChannels(params ReadOnlySpan<AudioChannelEnum> channels);

    /// <param name="targetLevel">Decibels: the level itself, not what is taken off.</param>
    /// <inheritdoc cref="TurnDownChannels(ReadOnlySpan{AudioChannelEnum})"/>
    void TurnDownChannels(float targetLevel, params ReadOnlySpan<AudioChannelEnum> channels);
    void TurnChannelsBackToBaseVolume(params ReadOnlySpan<AudioChannelEnum> channels);

    void SetMute(AudioChannelEnum channel, bool muted, bool writeToDisk);
    bool IsMuted(AudioChannelEnum channel);

    void CleanupEffectsOnCategory(AudioCategory category);
    void CleanUpBattleEffects();
    void CleanUpCastleEffects();
}
