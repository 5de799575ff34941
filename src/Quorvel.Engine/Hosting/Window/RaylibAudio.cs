using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>The sound output. Short sounds are kept in memory and can overlap themselves; long ones are streamed.</summary>
sealed unsafe partial class RaylibAudio : IAudioOut
{
    /// <summary>More instances of a sound at the same time would only be louder.</summary>
    const int MostAliases = 8;

    /// <summary>Large enough for music to continue through a stall of half a second.</summary>
    const int StreamBuffer = 16384;

    sealed class Effect(Sound sound)
    {
        public readonly Sound Sound = sound;
        public readonly List<Sound> Aliases = [];
    }

    sealed record Piece(string File);

    sealed class Voice
    {
        public int Number;
        public Sound? Alias;
        public Music? Stream;
        public bool Loop;
    }

    readonly List<Voice> voices = [];
    int last;
    bool paused;

    /// <returns>Null without a device; no other call of the library may follow then.</returns>
    public static RaylibAudio? Open()
    {
        // Without a sound card, ALSA writes dozens of lines to the error stream.
        try { _ = snd_lib_error_set_handler(&Quiet); }
        catch (DllNotFoundException) { }
        Raylib.SetAudioStreamBufferSizeDefault(StreamBuffer);
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new RaylibAudio() : null;
    }

    public void Close()
    {
        foreach (var v in voices) Release(v);
        // This never returns if the sound server has gone away.
        Task.Run(Raylib.CloseAudioDevice).Wait(500);
    }

    public object Load(string file, bool streamed) => streamed ? new Piece(file) : new Effect(Raylib.LoadSound(file));

    public void Unload(object sound)
    {
        if (sound is not Effect e) return;
        voices.RemoveAll(v => v.Alias is { } a && e.Aliases.Exists(other => Same(a, other)));
        foreach (var a in e.Aliases) Raylib.UnloadSoundAlias(a);
        Raylib.UnloadSound(e.Sound);
    }

    public int Play(object sound, float volume, float pitch, bool loop)
    {
        var voice = new Voice { Number = ++last, Loop = loop };
        if (sound is Piece piece)
        {
            var music = Raylib.LoadMusicStream(piece.File);
            music.Looping = loop;
            voice.Stream = music;
            Raylib.PlayMusicStream(music);
        }
        else
        {
            if (Free((Effect)sound) is not { } alias) return 0;
            voice.Alias = alias;
            Raylib.PlaySound(alias);
        }
        Apply(voice, volume, pitch);
        if (paused) Pause(voice);
        voices.Add(voice);
        return voice.Number;
    }

    public void Set(int voice, float volume, float pitch, bool loop)
    {
        if (Find(voice) is not { } v) return;
        v.Loop = loop;
        if (v.Stream is { } music) v.Stream = music with { Looping = loop };
        Apply(v, volume, pitch);
    }

    public void Stop(int voice)
    {
        if (Find(voice) is not { } v) return;
        Release(v);
        voices.Remove(v);
    }

    public void PauseAll(bool on)
    {
        if (paused == on) return;
        paused = on;
        foreach (var v in voices) Pause(v);
    }

    void Pause(Voice v)
    {
        if (v.Alias is { } a) { if (paused) Raylib.PauseSound(a); else Raylib.ResumeSound(a); }
        if (v.Stream is { } s) { if (paused) Raylib.PauseMusicStream(s); else Raylib.ResumeMusicStream(s); }
    }

    public void Update()
    {
        if (paused) return;
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            var v = voices[i];
            if (v.Stream is { } music)
            {
                Raylib.UpdateMusicStream(music);
                if (Raylib.IsMusicStreamPlaying(music)) continue;
            }
            else if (v.Alias is { } alias)
            {
                if (Raylib.IsSoundPlaying(alias)) continue;
                if (v.Loop) { Raylib.PlaySound(alias); continue; }
            }
            Release(v);
            voices.RemoveAt(i);
        }
    }

    Voice? Find(int number)
    {
        foreach (var v in voices)
            if (v.Number == number) return v;
        return null;
    }

    /// <summary>Finds or creates an idle alias of a sound, as a sound can't overlap itself.</summary>
    Sound? Free(Effect e)
    {
        foreach (var a in e.Aliases)
            if (!voices.Exists(v => v.Alias is { } used && Same(used, a))) return a;
        if (e.Aliases.Count == MostAliases || e.Sound.FrameCount == 0) return null;
        var alias = Raylib.LoadSoundAlias(e.Sound);
        e.Aliases.Add(alias);
        return alias;
    }

    static bool Same(in Sound a, in Sound b) => a.Stream.Buffer == b.Stream.Buffer;

    static void Apply(Voice v, float volume, float pitch)
    {
        if (v.Alias is { } a) { Raylib.SetSoundVolume(a, volume); Raylib.SetSoundPitch(a, pitch); }
        if (v.Stream is { } s) { Raylib.SetMusicVolume(s, volume); Raylib.SetMusicPitch(s, pitch); }
    }

    static void Release(Voice v)
    {
        if (v.Alias is { } a) Raylib.StopSound(a);
        if (v.Stream is { } s) Raylib.UnloadMusicStream(s);
    }

    [LibraryImport("libasound.so.2")] private static partial int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])] static void Quiet(byte* file, int line, byte* function, int error, byte* format) { }
}
