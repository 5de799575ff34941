using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Audio;

/// <summary>One sound of the game: its takes, and how they are played.</summary>
public abstract class AudioContainer : ConfigAsset
{
    double lastPlayedTime = double.NegativeInfinity;

    /// <summary>From and to, a factor.</summary>
    [Authored] public Vector2 VolumeRange { get; private set; } = Vector2.One;
    [Authored] public Vector2 PitchRange { get; private set; } = Vector2.One;

    /// <summary>What comes sooner is dropped: forty hits at once are noise.</summary>
    [Authored] public float MinTimeoutBeforeNextPlayInSeconds { get; private set; }
    [Authored] public AudioChannelEnum AudioChannel { get; private set; } = AudioChannelEnum.GenericEffects;
    [Authored] public AudioCategory AudioCategory { get; private set; } = AudioCategory.CastleGeneric;

    /// <summary>Every take that it may play.</summary>
    public abstract IReadOnlyList<AudioElement> Elements { get; }

    public abstract AudioElement GetAudioElementToPlay();

    // On real time: a paused or hurried battle is heard as often as any other.
    public bool IsAllowedToBePlayed() => Time.RealNow >= lastPlayedTime + MinTimeoutBeforeNextPlayInSeconds;

    public void Play(AudioSource source, Action<string>? onComplete, float volume = 1, float pitch = 1)
    {
        if (!IsAllowedToBePlayed() || !source.IsActiveAndEnabled) return;
        lastPlayedTime = Time.RealNow;
        var element = GetAudioElementToPlay();
        if (element.LoadedClip is { } clip) Play(source, element, clip, onComplete, volume, pitch);
        else PlayOnceLoaded(source, element, onComplete, volume, pitch);
    }

    // By itself: what the callback keeps would else be made for every sound.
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

    /// <summary>Not to a place that has gone meanwhile.</summary>
    static async Task TellEnd(AudioSource source, AudioClip clip, Action<string> onComplete)
    {
        await MainThread.Delay(clip.Length);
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

/// <summary>What is heard often has several takes.</summary>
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

    /// <summary>Loaded at the first play and kept. A damaged file costs its sound and one line in the log.</summary>
    internal void WithClip(Action<AudioClip> play)
    {
        // A load that failed leaves nothing behind: without this mark every play would begin it again.
        if (isDamaged) return;
        bool isFirst = !AudioClipReference.Handle.IsValid;
        if (isFirst) AudioClipReference.Load();
        AudioClipReference.Handle.Completed += handle =>
        {
            if (handle.Result is { } clip) play(clip);
            else
            {
                isDamaged = true;
                if (isFirst) CoreLogger.Error(LoggerAudio.Audio_Service, $"No sound {AudioClipReference}: {handle.Error?.Message}");
            }
        };
    }
}
