using System.Numerics;

namespace Quorvel.Engine;

/// <summary>How something is drawn: a shader and its values by name. Names unknown to the shader have no effect, but can be read back.</summary>
public sealed class Material : EngineObject
{
    static readonly Dictionary<string, int> ids = [];

    readonly Dictionary<int, Vector4> values = [];
    readonly Dictionary<int, Texture?> textures = [];
    static readonly int grey = Id("grey"), darken = Id("darken"), flat = Id("flat"), light = Id("light"), additive = Id("additive");

    Shader shader;
    Effects effects;
    bool isAdditive;
    int resolvedFor = -1;

    public Material(Shader shader) => Name = (this.shader = shader).Name;

    public Shader Shader { get => shader; set { shader = value; resolvedFor = -1; } }

    /// <summary>A process-wide id for a name; faster than the name for values that change every frame.</summary>
    public static int Id(string name)
    {
        if (!ids.TryGetValue(name, out int id)) ids[name] = id = ids.Count + 1;
        return id;
    }

    public bool Has(int id) => values.ContainsKey(id) || textures.ContainsKey(id) || shader.Presets.ContainsKey(id);
    public float GetFloat(int id) => GetVector(id).X;
    public Vector4 GetVector(int id) => TryGet(id, out var v) ? v : default;
    public Color GetColor(int id) => GetVector(id) is var v ? new(v.X, v.Y, v.Z, v.W) : default;
    public Texture? GetTexture(int id) => textures.TryGetValue(id, out var t) ? t : Shaders.GetGlobalTexture(id);

    public void SetFloat(int id, float v) => SetVector(id, new(v, 0, 0, 0));
    public void SetColor(int id, Color v) => SetVector(id, new(v.R, v.G, v.B, v.A));
    public void SetTexture(int id, Texture? v) => textures[id] = v;

    public void SetVector(int id, Vector4 v)
    {
        values[id] = v;
        resolvedFor = -1;
    }

    public bool Has(string name) => Has(Id(name));
    public float GetFloat(string name) => GetFloat(Id(name));
    public Vector4 GetVector(string name) => GetVector(Id(name));
    public void SetFloat(string name, float v) => SetFloat(Id(name), v);
    public void SetColor(string name, Color v) => SetColor(Id(name), v);

    public Material Clone()
    {
        var copy = new Material(shader) { Name = Name };
        foreach (var (id, v) in values) copy.values[id] = v;
        foreach (var (id, t) in textures) copy.textures[id] = t;
        return copy;
    }

    /// <summary>Stored with each quad, so that materials that differ only in these share a draw call.</summary>
    internal Effects Effects { get { Resolve(); return effects; } }

    /// <summary>Drawn with additive blending.</summary>
    internal bool IsAdditive { get { Resolve(); return isAdditive; } }

    void Resolve()
    {
        if (resolvedFor == Shaders.Version) return;
        resolvedFor = Shaders.Version;
        effects = new(GetFloat(grey), GetFloat(darken), GetFloat(flat), GetFloat(light));
        isAdditive = GetFloat(additive) > 0;
    }

    /// <summary>Looks up a value in the material, then in its shader's presets, then among the global values.</summary>
    bool TryGet(int id, out Vector4 v)
    {
        if (values.TryGetValue(id, out v)) return true;
        if (!shader.Presets.TryGetValue(id, out var preset)) return Shaders.TryGlobal(id, out v);
        v = preset.Value;
        return preset.From == 0 || values.TryGetValue(preset.From, out v) || Shaders.TryGlobal(preset.From, out v);
    }
}
