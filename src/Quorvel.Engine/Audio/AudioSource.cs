namespace Quorvel.Engine;

/// <summary>Plays one sound at a time, and any number of short ones over it.</summary>
public sealed class AudioSource : Component
{
    readonly List<Voice> voices = [];
    Voice? main;

    [Authored] public AudioClip? Clip { get; set; }
    [Authored] public float Volume { get; set; } = 1;

    /// <summary>Also how fast it runs.</summary>
    [Authored] public float Pitch { get; set; } = 1;
    [Authored] public bool Loop { get; set; }
    [Authored] public bool PlayOnAwake { get; set; }

    /// <summary>The group of a mixer that turns it up or down.</summary>
    public AudioMixerGroup? Output { get; set; }

    /// <summary>Also while only a one-shot sounds.</summary>
    public bool IsPlaying => voices.Count > 0;

    /// <summary>From the start.</summary>
    [AuthoredAction]
    public void Play()
    {
        if (main != null) End(main);
        main = Start(Clip, 1, Loop);
    }

    /// <summary>Overlaps whatever sounds, with the volume and pitch of this moment.</summary>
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

    /// <summary>What changes on the source is heard in the sound that it plays, not in its one-shots.</summary>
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
