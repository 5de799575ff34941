using Newtonsoft.Json;

namespace Quorvel.Engine;

/// <summary>The settings in assets/project.json. Without that file (in engine tests), the defaults below apply.</summary>
sealed class ProjectSettings
{
    internal static ProjectSettings Current { get; private set; } = new();

    [JsonProperty] internal string? FirstScene { get; private set; }

    /// <summary>The template whose services and objects live as long as the process.</summary>
    [JsonProperty] internal string? ProjectContext { get; private set; }

    [JsonProperty]
    internal Dictionary<string, int> Layers { get; private set; } = new()
    {
        ["Default"] = 0, ["TransparentFX"] = 1, ["IgnoreRaycast"] = 2, ["Water"] = 4, ["UI"] = 5,
        ["World"] = 6, ["RenderTexture"] = 7, ["Ground"] = 8
    };

    [JsonProperty] internal string[] SortingLayers { get; private set; } = ["Ground", "Default", "Unit", "UnitOnTop", "Numbers"];

    /// <summary>The font files of each family: the main one, then the fallbacks for missing glyphs.</summary>
    [JsonProperty] internal Dictionary<string, string[]> Fonts { get; private set; } = [];
    [JsonProperty] internal Dictionary<string, TextStyle> TextStyles { get; private set; } = [];

    /// <summary>The sprite sheet for inline pictures in texts that don't name a sheet.</summary>
    [JsonProperty] internal string InlineSheet { get; private set; } = "";

    /// <summary>Must run before everything else, as all other parts read their settings here.</summary>
    internal static void Load(string assets)
    {
        string file = Path.Combine(assets, "project.json");
        try
        {
            Current = File.Exists(file)
                ? JsonConvert.DeserializeObject<ProjectSettings>(File.ReadAllText(file), new JsonSerializerSettings
                {
                    ObjectCreationHandling = ObjectCreationHandling.Replace, MissingMemberHandling = MissingMemberHandling.Error
                })!
                : new();
        }
        catch (JsonReaderException e) { throw new AuthoringException(file, e.LineNumber, e.Message); }
        catch (JsonSerializationException e) { throw new AuthoringException(file, e.LineNumber, e.Message); }
    }
}

/// <summary>The names of the 32 layers of objects, by which cameras and raycasts filter them.</summary>
public static class Layers
{
    /// <summary>-1 if there is no such layer.</summary>
    public static int IndexOf(string name) => ProjectSettings.Current.Layers.GetValueOrDefault(name, -1);
}

/// <summary>A set of layers, one bit each. Files list their names.</summary>
public readonly record struct LayerMask(int Bits)
{
    /// <summary>An unknown name selects layer 31, as a shift by -1 wraps around.</summary>
    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names) mask |= 1 << Layers.IndexOf(name);
        return mask;
    }

    /// <summary>Parses layer names separated by spaces, such as "Default World Ground".</summary>
    public static bool TryParse(string text, out LayerMask mask)
    {
        string[] names = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        mask = Of(names);
        return Array.TrueForAll(names, static n => Layers.IndexOf(n) >= 0);
    }

    public static implicit operator int(LayerMask mask) => mask.Bits;
    public static implicit operator LayerMask(int bits) => new(bits);
}

/// <summary>The first criterion of the draw order.</summary>
public static class SortingLayers
{
    /// <exception cref="FormatException">There is no such layer.</exception>
    public static int IndexOf(string name)
    {
        string[] all = ProjectSettings.Current.SortingLayers;
        int index = Array.IndexOf(all, name);
        return index >= 0 ? index : throw new FormatException($"there is no sorting layer '{name}'{Spelling.Guess(name, all)}");
    }
}
