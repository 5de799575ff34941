namespace Quorvel.Engine;

/// <summary>The sound device. Hosts without one have null; sources then only track the time.</summary>
public interface IAudioOut
{
    /// <param name="streamed">Whether the file is read while it plays, as for long sounds.</param>
    object Load(string file, bool streamed);
    void Unload(object sound);

    /// <summary>Starts a voice and returns its number, or 0 if none is free.</summary>
    int Play(object sound, float volume, float pitch, bool loop);
    void Set(int voice, float volume, float pitch, bool loop);
    void Stop(int voice);
    void PauseAll(bool paused);

    /// <summary>Must be called once per frame, to fill the streams.</summary>
    void Update();
}
