namespace Quorvel.Engine;

/// <summary>All running particle systems and trails. They advance once a frame, when everything has its final place.</summary>
static class ParticleSystems
{
    static readonly List<ParticleSystem> systems = [];
    static readonly List<TrailRenderer> trails = [];

    /// <summary>For calls that reach the children too.</summary>
    internal static List<ParticleSystem> Scratch { get; } = [];

    /// <summary>How additive particles are drawn.</summary>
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
        Diagnostics.AddCounter("Particles", static () => systems.Sum(s => s.ParticleCount));
    }
}
