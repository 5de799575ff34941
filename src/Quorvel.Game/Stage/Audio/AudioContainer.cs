using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Audio;

/// <summary>A sound: its variants and playback settings.</summary>
public abstract class AudioContainer : ConfigAsset
{
    double lastPlayedTime = double.NegativeInfinity;

    /// <summary>Minimum and maximum of a random factor.</summary>
    [Authored] public Vector2 VolumeRange { get; private set; } = Vector2.One;
    [Authored] public Vector2 PitchRange { get; private set; } = Vector2.One;

    /// <summary>Requests within this interval are dropped: forty simultaneous hits are just noise.</summary>
    [Authored] public float MinTimeoutBeforeNextPlayInSeconds { get; private set; }
    [Authored] public AudioChannelEnum AudioChannel { get; private set; } = AudioChannelEnum.GenericEffects;
    [Authored] public AudioCategory AudioCategory { get; private set; } = AudioCategory.CastleGeneric;

    /// <summary>All variants.</summary>
    public abstract IReadOnlyList<AudioElement> Elements { get; }

    public abstract AudioElement GetAudioElementToPlay();

    // Real time, so that pausing or speeding up a battle doesn't change how often a sound may play.
    public bool IsAllowedToBePlayed() => Time.RealNow >= lastPlayedTime + MinTimeoutBeforeNextPlayInSeconds;

    public void Play(AudioSource source, Action<string>? onComplete, float volume = 1, float pitch = 1)
    {
        if (!IsAllowedToBePlayed() || !source.IsActiveAndEnabled) return;
        lastPlayedTime = Time.RealNow;
        var element = GetAudioElementToPlay();
        if (element.LoadedClip is { } clip) Play(source, element, clip, onComplete, volume, pitch);
        else PlayOnceLoaded(source, element, onComplete, volume, pitch);
    }

    // A separate method, so that its closure is not allocated for clips that are already loaded.
    void PlayOnceLoaded(AudioSource source, AudioElement element, Action<string>? onComplete, float volume, float pitch) =>
        element.WithClip(clip => Play(source, element, clip, onComplete, volume, pitch));

    void Play(AudioSource source, AudioElement element, AudioClip clip, Action<string>? onComplete, float volume, float pitch)
    {
        // The pool may have been emptied while the clip was loading.
        if (!source.IsAlive()) return;
        (source.Pitch, source.Volume) = (PickPitch() * pitch, PickVolume(element) * volume);
        source.PlayOneShot(clip);
        if (onComplete != null) TellEnd(source, clip, onComplete).Forget();
    }

    /// <summary>Calls back when the clip has ended, unless the source was destroyed or disabled in the meantime.</summary>
    static async Task TellEnd(AudioSource source, AudioClip clip, Action<string> onComplete)
    {
        await MainThread.Delay(clip.Length);
        // Sounds pause while the window is minimised, but real time goes on.
        while (source.IsAlive() && source.IsPlaying) await MainThread.NextFrame();
        if (source.IsAlive() && source.IsActiveAndEnabled) onComplete(clip.Name);
    }

    internal float PickVolume(AudioElement element) => Rnd.Range(VolumeRange.X, VolumeRange.Y) * element.Volume;
    internal float PickPitch() => Rnd.Range(PitchRange.X, PitchRange.Y);
}

public sealed class SimpleAudioContainer : AudioContainer
{
    [Authored] AudioElement audioElement = null!;

    public override IReadOnlyList<AudioElement> Elements => [audioElement];

    public override AudioElement GetAudioElementToPlay() => audioElement;
}

/// <summary>A sound that is heard often. Plays a random variant each time.</summary>
public sealed class RandomAudioContainer : AudioContainer
{
    [Authored] List<AudioElement> audioElements = [];

    public override IReadOnlyList<AudioElement> Elements => audioElements;

    public override AudioElement GetAudioElementToPlay() => audioElements[Rnd.Range(0, audioElements.Count)];
}

[AuthoredType]
public sealed class AudioElement
{
    [Authored] public float Volume { get; private set; } = 1;
    [Authored] public AssetRef<AudioClip> AudioClipReference { get; private set; } = null!;

    bool isDamaged;

    internal AudioClip? LoadedClip => AudioClipReference.Handle is { IsValid: true, IsDone: true, Result: var clip } ? clip : null;

    /// <summary>Loads the clip on first use and keeps it. A file that fails to load is logged once and stays silent.</summary>
    internal void WithClip(Action<AudioClip> play)
    {
        // Failed loads are not cached: without this flag, every play would retry.
        if (isDamaged) return;
        bool isFirst = !AudioClipReference.Handle.IsValid;
        if (isFirst) AudioClipReference.Load();
        AudioClipReference.Handle.Completed += handle =>
        {
            if (handle.Result is { } clip) play(clip);
            else
            {
                isDamaged = true;
                if (isFirst) CoreLogger.Error(LoggerAudio.Audio_Service, $"Could not load the sound {AudioClipReference}: {handle.Error?.Message}");
            }
        };
    }
}
