using Quorvel.Engine;

namespace Quorvel.Audio;

/// <summary>Plays a sound whenever its object is enabled, and can lower the music until it is disabled.</summary>
public sealed class PlaySoundEffect : Component
{
    static readonly AudioChannelEnum[] musicAudioChannels = [AudioChannelEnum.Music];

    [Authored] CatalogueSound? soundEffect;
    [Authored] bool decreaseMainChannelVolume = true;

    /// <summary>Factors.</summary>
    [Authored] float volume = 1, pitch = 1;

    /// <summary>Also play when first enabled, for objects that start out inactive.</summary>
    [Authored] bool soundsFromTheFirstTime;

    /// <summary>The absolute level in decibels.</summary>
    [Authored] float volumeDecrementFactor = -7.5f;

    [Inject] IAudioService audioService = null!;
    [Inject] AudioAssetCatalogue catalogue = null!;

    /// <summary>Set when first disabled: views are enabled and disabled once after loading, which has to stay silent.</summary>
    bool isInitialized;

    [AuthoredAction]
    public void Play()
    {
        if ((isInitialized || soundsFromTheFirstTime) && soundEffect is { } sound) audioService.PlaySoundEffect(sound.In(catalogue), volume, pitch);
        if (decreaseMainChannelVolume) audioService.TurnDownChannels(volumeDecrementFactor, musicAudioChannels);
    }

    protected override void OnEnabled() => Play();

    protected override void OnDisabled()
    {
        isInitialized = true;
        if (decreaseMainChannelVolume) audioService.TurnChannelsBackToBaseVolume(musicAudioChannels);
    }
}
