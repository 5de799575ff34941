namespace Quorvel.Engine;

/// <summary>The sound card. Null in a host without one: sources keep their own clock then.</summary>
public interface IAudioOut
{
    /// <param name="streamed">Long pieces are read while they play.</param>
    object Load(string file, bool streamed);
    void Unload(object sound);

    /// <summary>Starts a voice and answers its number; 0 when none is free.</summary>
    int Play(object sound, float volume, float pitch, bool loop);
    void Set(int voice, float volume, float pitch);
    void Stop(int voice);
    bool IsPlaying(int voice);
    void PauseAll(bool paused);

    /// <summary>Once a frame: feeds the streams.</summary>
    void Update();
}
