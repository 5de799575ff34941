namespace Quorvel.Engine;

/// <summary>All active particle systems and trails. They advance once per frame, after everything else has moved.</summary>
static class ParticleSystems
{
    static readonly List<ParticleSystem> systems = [];
    static readonly List<TrailRenderer> trails = [];

    /// <summary>A reused list for calls that include children.</summary>
    internal static List<ParticleSystem> Scratch { get; } = [];

    /// <summary>The material of additive particles.</summary>
    internal static Material Light { get; private set; } = null!;

    internal static void Add(ParticleSystem s) => systems.Add(s);
    internal static void Remove(ParticleSystem s) => systems.Remove(s);
    internal static void Add(TrailRenderer t) => trails.Add(t);
    internal static void Remove(TrailRenderer t) => trails.Remove(t);

    internal static void Step(float dt)
    {
        foreach (var s in systems) s.Advance(dt);
        foreach (var t in trails) t.Advance(dt);
    }

    [OnEngineStart]
    internal static void Reset()
    {
        systems.Clear();
        trails.Clear();
        Light = new(new("Light", ShaderProgram.Sprite));
        Light.SetFloat("additive", 1);
    }
}
