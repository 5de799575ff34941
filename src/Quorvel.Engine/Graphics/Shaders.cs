using System.Globalization;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Quorvel.Engine;

/// <summary>The GPU programs. Shaders named "Text" use the first, as glyphs are sprites.</summary>
public enum ShaderProgram
{
    /// <summary>Texture × colour, plus grey, darken, flat colour and light, which are stored with each quad.</summary>
    Sprite,

    /// <summary>A band of light over a graphic.</summary>
    Shine,

    /// <summary>A dark layer with a hole.</summary>
    Hole,

    /// <summary>Everything drawn before the graphic, blurred.</summary>
    Blur,

    /// <summary>A moving texture with tint and threshold: water.</summary>
    Scroll,

    /// <summary>Cloud shadows that drift over the ground.</summary>
    CloudShadow,

    /// <summary>The tiles of a ground, masked by its bounds.</summary>
    Grid
}

/// <summary>A GPU program under a name of the game's own, with presets for the values that a material doesn't set.</summary>
public sealed class Shader(string name, ShaderProgram program)
{
    /// <param name="From">The id of another value, keyword or global value to use instead; 0: use <paramref name="Value"/>.</param>
    internal readonly record struct Preset(Vector4 Value, int From);

    public string Name { get; } = name;
    public ShaderProgram Program { get; } = program;
    internal Dictionary<int, Preset> Presets { get; } = [];

    public override string ToString() => Name;

    /// <summary>Used for shader names in files.</summary>
    public static Shader Parse(string name) => Shaders.Find(name) ?? throw new FormatException($"There is no shader '{name}'.");
}

public static class Shaders
{
    static readonly Dictionary<string, Shader> byName = [];
    static readonly Dictionary<string, Material> shared = [];
    static readonly Dictionary<int, Vector4> values = [];
    static readonly Dictionary<int, Texture> textures = [];
    static readonly HashSet<int> keywords = [];

    /// <summary>Incremented on every change, so that materials need not look up their values in every frame.</summary>
    internal static int Version { get; private set; }

    public static Shader? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>The material shared by everything that names only a shader.</summary>
    public static Material? Shared(string name)
    {
        if (!shared.TryGetValue(name, out var m) && Find(name) is { } shader) shared[name] = m = new(shader);
        return m;
    }

    public static void SetGlobalFloat(string name, float v) => SetGlobalVector(name, new(v, 0, 0, 0));

    public static void SetGlobalVector(string name, Vector4 v)
    {
        values[Material.Id(name)] = v;
        Version++;
    }

    public static void SetGlobalTexture(string name, Texture t) => textures[Material.Id(name)] = t;

    public static void EnableKeyword(string name)
    {
        if (keywords.Add(Material.Id(name))) Version++;
    }

    public static void DisableKeyword(string name)
    {
        if (keywords.Remove(Material.Id(name))) Version++;
    }

    internal static bool TryGlobal(int id, out Vector4 value)
    {
        if (keywords.Contains(id)) { value = Vector4.One; return true; }
        return values.TryGetValue(id, out value);
    }

    internal static Texture? GetGlobalTexture(int id) => textures.GetValueOrDefault(id);

    [OnEngineStart]
    internal static void Reset()
    {
        foreach (var all in new System.Collections.IDictionary[] { byName, shared, values, textures }) all.Clear();
        keywords.Clear();
        foreach (var program in Enum.GetValues<ShaderProgram>()) byName[program.ToString()] = new(program.ToString(), program);
        byName["Text"] = new("Text", ShaderProgram.Sprite);
        string file = Path.Combine(GameLoop.Options.Assets, "shaders", "shaders.json");
        if (File.Exists(file)) Read(file);
    }

    /// <summary>{ "UI/Grey": { "program": "Sprite", "grey": 1, "_Color": "#FF8800", "light": "_GlowAmount" } }: a name refers to another value.</summary>
    static void Read(string file)
    {
        foreach (var (name, token) in JObject.Parse(File.ReadAllText(file)))
        {
            if (token is not JObject entry || byName.GetValueOrDefault((string?)entry["program"] ?? "") is not { } program)
                throw new FormatException($"{file}: '{name}' is not a program; expected one of {string.Join(", ", Enum.GetNames<ShaderProgram>())}, Text.");
            var shader = new Shader(name, program.Program);
            foreach (var (key, value) in entry)
                if (key != "program") shader.Presets[Material.Id(key)] = Preset(value!);
            byName[name] = shader;
        }

        static Shader.Preset Preset(JToken v) => v.Type switch
        {
            JTokenType.Array => new(new(Part(v, 0), Part(v, 1), Part(v, 2), Part(v, 3)), 0),
            JTokenType.String when Color.TryParse((string?)v, out var c) => new(new(c.R, c.G, c.B, c.A), 0),
            JTokenType.String => new(default, Material.Id((string)v!)),
            _ => new(new(Convert.ToSingle(((JValue)v).Value, CultureInfo.InvariantCulture), 0, 0, 0), 0)
        };
        static float Part(JToken v, int i) => v.ElementAtOrDefault(i)?.Value<float>() ?? 0;
    }
}
