using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Audio;

public enum LoggerAudio
{
    Audio_Service = 0,
}

/// <summary>The maximum number of simultaneous effects of a category.</summary>
[AuthoredType]
public sealed class AudioCategorySettings
{
    [Authored] public AudioCategory Category { get; private set; }
    [Authored] public int MaxSoundsAllowed { get; private set; }
}

public sealed class AudioService : Component, IAudioService
{
    /// <summary>Decibels.</summary>
    const float MinLoudnessLevel = -80, ChannelTurnDownVolume = -7.5f;

    static readonly LocalLogger log = new(LoggerAudio.Audio_Service);

    [Authored] float blendDuration = 1;
    [Authored] float turnDownDuration = 1.5f;
    [Authored] List<AudioCategorySettings> categorySettings = [];

    readonly Dictionary<AudioChannelEnum, AudioChannel> audioChannels = [];
    readonly Dictionary<AudioCategory, List<AudioSource>> audioEffectSources = [];
    readonly HashSet<string> complaints = [];
    [Inject] AudioMixer audioMixer = null!;
    AudioSource musicAudioSourceChannel1 = null!, musicAudioSourceChannel2 = null!;

    /// <summary>Plays the current music, or will once its clip is loaded.</summary>
    AudioSource? currentActiveAudioSource;
    AudioElement? wantedMusic;

    protected override void OnCreated()
    {
        foreach (var channel in Enum.GetValues<AudioChannelEnum>())
            if (channel != AudioChannelEnum.Master) audioChannels[channel] = new(audioMixer, channel);
        musicAudioSourceChannel1 = AddMusicSource();
        musicAudioSourceChannel2 = AddMusicSource();
        AudioSystem.ConfigurationChanged += OnAudioConfigurationChanged;
    }

    AudioSource AddMusicSource()
    {
        var source = AddSource(AudioChannelEnum.Music);
        (source.Loop, source.Volume) = (true, 0);
        return source;
    }

    AudioSource AddSource(AudioChannelEnum channel)
    {
        var source = Owner.Add<AudioSource>();
        source.Output = audioMixer.FindGroups(channel.ToString()).FirstOrDefault();
        return source;
    }

    protected override void OnDestroyed()
    {
        AudioSystem.ConfigurationChanged -= OnAudioConfigurationChanged;
        wantedMusic = null;
        // The mixer outlives this service, and the next one reads its base volumes from these levels.
        foreach (var channel in audioChannels.Values) channel.Level = channel.BaseVolume;
    }

    public void EnableAudio(bool enable) => AudioSystem.Paused = !enable;

    // ------------------------------------------------------------------ music

    public void PlayMusic(AudioContainer? container)
    {
        if (container == null)
        {
            Complain(NoContainer, NoMusic);
            return;
        }
        if (!IsValid(musicAudioSourceChannel1) || !IsValid(musicAudioSourceChannel2))
        {
            Complain("One or both of the music sources are not valid.", NoMusic);
            return;
        }

        var element = container.GetAudioElementToPlay();
        // Requesting the current music does not restart it.
        if (wantedMusic == element) return;
        wantedMusic = element;
        var (next, last) = (musicAudioSourceChannel1, musicAudioSourceChannel2);
        if (currentActiveAudioSource == next) (next, last) = (last, next);
        currentActiveAudioSource = next;
        Fade(last, 0, blendDuration);
        Fade(next, container.PickVolume(element), blendDuration);
        element.WithClip(clip =>
        {
            // Clips may finish loading out of order; only the latest request counts.
            if (wantedMusic != element || !CanPlayOn(next)) return;
            next.Clip = clip;
            next.Pitch = container.PickPitch();
            next.Play();
        });
    }

    static Tween Fade(AudioSource source, float volume, float seconds)
    {
        Tween.Kill(source);
        return Tween.To(() => source.Volume, v => source.Volume = v, volume, seconds).Unscaled().On(source);
    }

    public void StopMusic()
    {
        const float SecondsToSilence = 0.25f;

        wantedMusic = null;
        foreach (var source in new[] { musicAudioSourceChannel1, musicAudioSourceChannel2 })
            Fade(source, 0, SecondsToSilence).OnComplete(source.Stop);
    }

    void OnAudioConfigurationChanged()
    {
        foreach (var (channel, known) in audioChannels) SetMute(channel, known.IsStoredAsMuted, writeToDisk: false);
        if (wantedMusic != null && CanPlayOn(currentActiveAudioSource)) currentActiveAudioSource!.Play();
    }

    bool CanPlayOn(AudioSource? active)
    {
        if (IsValid(active)) return true;
        Complain($"'{nameof(currentActiveAudioSource)}' is not valid.", NoMusic);
        return false;
    }

    // ------------------------------------------------------------------ effects

    public AudioSource? PlaySoundEffect(AudioContainer? container, Action<string>? onComplete = null) =>
        PlaySoundEffect(container, onComplete, 1, 1);

    public void PlaySoundEffect(AudioContainer? container, float volume, float pitch = 1) => PlaySoundEffect(container, null, volume, pitch);

    AudioSource? PlaySoundEffect(AudioContainer? container, Action<string>? onComplete, float volume, float pitch)
    {
        if (container == null)
        {
            Complain(NoContainer, "AudioService >> Can't play sound effect.");
            return null;
        }
        if (!audioEffectSources.TryGetValue(container.AudioCategory, out var sources))
            audioEffectSources[container.AudioCategory] = sources = MakeSources(container);
        foreach (var source in sources)
            if (!source.IsPlaying)
            {
                container.Play(source, onComplete, volume, pitch);
                return source;
            }
        return null;
    }

    List<AudioSource> MakeSources(AudioContainer container)
    {
        List<AudioSource> sources = [];
        foreach (var settings in categorySettings)
            for (int i = 0; settings.Category == container.AudioCategory && i < settings.MaxSoundsAllowed; i++)
                sources.Add(AddSource(container.AudioChannel));
        return sources;
    }

    public void CleanupEffectsOnCategory(AudioCategory category)
    {
        if (!audioEffectSources.Remove(category, out var sources)) return;
        foreach (var source in sources) Destroy(source);
    }

    public void CleanUpBattleEffects() => CleanUpEffectsOf("Battle");
    public void CleanUpCastleEffects() => CleanUpEffectsOf("Castle");

    void CleanUpEffectsOf(string place)
    {
        foreach (var category in Enum.GetValues<AudioCategory>())
            if (category.ToString().Contains(place, StringComparison.Ordinal)) CleanupEffectsOnCategory(category);
    }

    // ------------------------------------------------------------------ channels

    public void TurnDownChannels(params ReadOnlySpan<AudioChannelEnum> channels) => TurnDownChannels(ChannelTurnDownVolume, channels);

    public void TurnDownChannels(float targetLevel, params ReadOnlySpan<AudioChannelEnum> channels)
    {
        foreach (var channel in channels)
            if (audioChannels.TryGetValue(channel, out var known)) known.FadeTo(targetLevel, turnDownDuration);
    }

    public void TurnChannelsBackToBaseVolume(params ReadOnlySpan<AudioChannelEnum> channels)
    {
        foreach (var channel in channels)
            if (audioChannels.TryGetValue(channel, out var known)) known.FadeTo(known.BaseVolume, turnDownDuration);
    }

    public void SetMute(AudioChannelEnum channel, bool muted, bool writeToDisk)
    {
        if (!audioChannels.TryGetValue(channel, out var known) || known.IsMuted == muted) return;
        known.IsMuted = muted;
        if (writeToDisk) known.StoreMute();
    }

    public bool IsMuted(AudioChannelEnum channel) => audioChannels.GetValueOrDefault(channel)?.IsMuted == true;

    // ------------------------------------------------------------------

    const string NoContainer = "AudioContainer is null. Did you assign the AudioContainer in the AudioAssetCatalogue?";
    const string NoMusic = "AudioService >> Can't play music.";

    static bool IsValid(AudioSource? source) => source is { IsActiveAndEnabled: true };

    /// <summary>Logs each problem once, since every tap may repeat it.</summary>
    void Complain(string reason, string failure)
    {
        if (!complaints.Add(reason + failure)) return;
        log.Log(reason);
        log.Error(failure);
    }

    /// <summary>A mixer channel, which the player can mute and views can turn down temporarily.</summary>
    sealed class AudioChannel
    {
        readonly AudioMixer mixer;
        readonly string volumeParameter, muteKey;
        Tween? fade;
        bool isMuted;

        public AudioChannel(AudioMixer mixer, AudioChannelEnum channel)
        {
            (this.mixer, volumeParameter, muteKey) = (mixer, channel + "Volume", "Halcyra.Modules.Audio.Mute_" + channel);
            BaseVolume = Level;
        }

        /// <summary>The authored level, in decibels.</summary>
        public float BaseVolume { get; }

        public float Level
        {
            get => mixer.TryGet(volumeParameter, out float level) ? level : 0;
            set
            {
                fade?.Kill();
                mixer.Set(volumeParameter, value);
            }
        }

        public bool IsMuted
        {
            get => isMuted;
            set
            {
                isMuted = value;
                Level = value ? MinLoudnessLevel : BaseVolume;
            }
        }

        public bool IsStoredAsMuted => Prefs.GetInt(muteKey) == 1;

        public void StoreMute()
        {
            Prefs.Set(muteKey, isMuted ? 1 : 0);
            Prefs.Save();
        }

        public void FadeTo(float level, float seconds)
        {
            if (isMuted) return;
            fade?.Kill();
            fade = Tween.To(() => Level, v => mixer.Set(volumeParameter, v), level, seconds).Unscaled();
        }
    }
}
