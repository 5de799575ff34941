using Quorvel.Engine;

namespace Quorvel.Audio;

/// <summary>Gives a view a sound of its own, and lets the music step back while the view is there.</summary>
public sealed class PlaySoundEffect : Component
{
    static readonly AudioChannelEnum[] musicAudioChannels = [AudioChannelEnum.Music];

    [Authored] CatalogueSound? soundEffect;
    [Authored] bool decreaseMainChannelVolume = true;

    /// <summary>Factors.</summary>
    [Authored] float volume = 1, pitch = 1;

    /// <summary>For what is off until it deserves its sound.</summary>
    [Authored] bool soundsFromTheFirstTime;

    /// <summary>Decibels: the level itself.</summary>
    [Authored] float volumeDecrementFactor = -7.5f;

    [Inject] IAudioService audioService = null!;
    [Inject] AudioAssetCatalogue catalogue = null!;

    /// <summary>Views are switched on and off once right after loading: that should not be heard.</summary>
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
