namespace Quorvel.Engine;

/// <summary>A record of a sound that was played, for tests.</summary>
public readonly record struct HeardSound(double Time, string Clip, float Volume, string Group);

/// <summary>A clip that is playing. It tracks its own position, so that everything behaves the same without a device.</summary>
sealed class Voice(AudioClip clip, AudioMixerGroup? output, float volume, float pitch, bool loop)
{
    internal readonly AudioClip Clip = clip;
    internal AudioMixerGroup? Output = output;
    internal float Volume = volume, Pitch = pitch;
    internal bool Loop = loop;
    internal float Position;
    internal bool HasEnded;

    /// <summary>The device's number for this voice; 0 if it has none.</summary>
    internal int Number;

    /// <summary>The values that the device has received.</summary>
    internal (float Volume, float Pitch, bool Loop) Sent;

    internal float Loudness => Volume * (Output?.Loudness ?? 1);
}

/// <summary>Plays all sounds. Uses real time, so that music continues while the game's clock is stopped.</summary>
public static class AudioSystem
{
    const int MostHeard = 1000;

    internal static readonly List<AudioSource> Sources = [];
    static readonly List<Voice> voices = [];
    static readonly List<HeardSound> heard = new(MostHeard);
    static IAudioOut? device;
    static bool isOpen, isHeld;
    static double then;

    /// <summary>Pauses all sounds. They continue where they were paused.</summary>
    public static bool Paused { get; set; }

    /// <summary>Raised when the device is back after it was lost, or has been replaced.</summary>
    public static event Action? ConfigurationChanged;

    /// <summary>The sounds played most recently, oldest first.</summary>
    public static IReadOnlyList<HeardSound> Heard => heard;

    static IAudioOut? Device
    {
        get
        {
            if (isOpen) return device;
            isOpen = true;
            device = GameLoop.Host.Audio;
            if (device == null) Diagnostics.Log("No audio device found; the game has no sound.");
            device?.PauseAll(isHeld);
            return device;
        }
    }

    internal static void Begin(Voice v)
    {
        if (heard.Count == MostHeard) heard.RemoveAt(0);
        heard.Add(new(Time.RealNow, v.Clip.Name, v.Loudness, v.Output?.Name ?? ""));
        voices.Add(v);
        v.Sent = (v.Loudness, v.Pitch, v.Loop);
        v.Number = Device?.Play(v.Clip.SoundFor(Device), v.Sent.Volume, v.Sent.Pitch, v.Loop) ?? 0;
    }

    internal static void End(Voice v)
    {
        v.HasEnded = true;
        voices.Remove(v);
        if (v.Number != 0) device?.Stop(v.Number);
    }

    internal static void Unload(AudioClip clip) => clip.Unload(device);

    internal static void Step()
    {
        float seconds = (float)(Time.RealNow - then);
        then = Time.RealNow;
        if (isHeld != (Paused || App.IsPaused))
        {
            isHeld = !isHeld;
            device?.PauseAll(isHeld);
        }
        if (!isHeld) Advance(seconds);
        device?.Update();
    }

    static void Advance(float seconds)
    {
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            var v = voices[i];
            v.Position += seconds * v.Pitch;
            if (v.Position < v.Clip.Length) continue;
            if (v.Loop && v.Clip.Length > 0) v.Position %= v.Clip.Length;
            else
            {
                // The device plays the rest of the sound on its own.
                v.HasEnded = true;
                voices.RemoveAt(i);
            }
        }
        foreach (var s in Sources) s.Follow();
        foreach (var v in voices)
        {
            var now = (v.Loudness, v.Pitch, v.Loop);
            if (v.Number == 0 || v.Sent == now) continue;
            v.Sent = now;
            device!.Set(v.Number, now.Loudness, now.Pitch, now.Loop);
        }
    }

    internal static void TellConfigurationChanged() => ConfigurationChanged.CallEach(static l => l());

    [OnEngineStart]
    internal static void Reset()
    {
        Sources.Clear();
        voices.Clear();
        heard.Clear();
        (device, isOpen, isHeld, Paused, then, ConfigurationChanged) = (null, false, false, false, 0, null);
    }
}
