namespace Quorvel.Engine;

/// <summary>Plays one clip at a time, and any number of one-shots over it.</summary>
public sealed class AudioSource : Component
{
    readonly List<Voice> voices = [];
    Voice? main;

    [Authored] public AudioClip? Clip { get; set; }
    [Authored] public float Volume { get; set; } = 1;

    /// <summary>Also changes the speed.</summary>
    [Authored] public float Pitch { get; set; } = 1;
    [Authored] public bool Loop { get; set; }
    [Authored] public bool PlayOnAwake { get; set; }

    /// <summary>The mixer group that controls its volume.</summary>
    public AudioMixerGroup? Output { get; set; }

    /// <summary>Also true while only a one-shot is playing.</summary>
    public bool IsPlaying => voices.Count > 0;

    /// <summary>Plays the clip from its start.</summary>
    [AuthoredAction]
    public void Play()
    {
        if (main != null) End(main);
        main = Start(Clip, 1, Loop);
    }

    /// <summary>Plays a clip in addition to all others, with the current volume and pitch.</summary>
    public void PlayOneShot(AudioClip? clip, float scale = 1) => Start(clip, scale, loop: false);

    public void Stop()
    {
        while (voices.Count > 0) End(voices[^1]);
    }

    Voice? Start(AudioClip? clip, float scale, bool loop)
    {
        if (clip == null || !IsActiveAndEnabled) return null;
        var voice = new Voice(clip, Output, Volume * scale, Pitch, loop);
        voices.Add(voice);
        AudioSystem.Begin(voice);
        return voice;
    }

    void End(Voice v)
    {
        AudioSystem.End(v);
        Forget(v);
    }

    void Forget(Voice v)
    {
        voices.Remove(v);
        if (main == v) main = null;
    }

    /// <summary>Applies changes of this source to its main sound, but not to its one-shots.</summary>
    internal void Follow()
    {
        if (main != null) (main.Volume, main.Pitch, main.Loop, main.Output) = (Volume, Pitch, Loop, Output);
        for (int i = voices.Count - 1; i >= 0; i--)
            if (voices[i].HasEnded) Forget(voices[i]);
    }

    protected internal override void OnEnabled()
    {
        AudioSystem.Sources.Add(this);
        if (PlayOnAwake) Play();
    }

    protected internal override void OnDisabled()
    {
        Stop();
        AudioSystem.Sources.Remove(this);
    }
}
