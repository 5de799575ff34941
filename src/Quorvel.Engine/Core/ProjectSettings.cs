using Newtonsoft.Json;

namespace Quorvel.Engine;

/// <summary>What assets/project.json says of the whole game. Without the file (in tests of the engine) these values hold.</summary>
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

    [JsonProperty] internal string[] SortingLayers { get; private set; } = ["Default", "Unit", "UnitOnTop", "Numbers"];

    /// <summary>Families: the file, then those that help out where it lacks a letter.</summary>
    [JsonProperty] internal Dictionary<string, string[]> Fonts { get; private set; } = [];
    [JsonProperty] internal Dictionary<string, TextStyle> TextStyles { get; private set; } = [];

    /// <summary>Where texts find their pictures when they name no sheet.</summary>
    [JsonProperty] internal string InlineSheet { get; private set; } = "";

    /// <summary>Read before anything else starts: everybody looks things up here.</summary>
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

/// <summary>The names of the 32 layers that objects stand on; cameras and rays choose among them.</summary>
public static class Layers
{
    /// <summary>-1: no such layer.</summary>
    public static int IndexOf(string name) => ProjectSettings.Current.Layers.GetValueOrDefault(name, -1);
}

/// <summary>Some of the layers, one bit for each. Files write their names.</summary>
public readonly record struct LayerMask(int Bits)
{
    /// <summary>Shifts modulo 32, so an unknown name stands for the last layer.</summary>
    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names) mask |= 1 << Layers.IndexOf(name);
        return mask;
    }

    /// <summary>"Default World Ground"</summary>
    public static bool TryParse(string text, out LayerMask mask)
    {
        string[] names = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        mask = Of(names);
        return Array.TrueForAll(names, static n => Layers.IndexOf(n) >= 0);
    }

    public static implicit operator int(LayerMask mask) => mask.Bits;
    public static implicit operator LayerMask(int bits) => new(bits);
}

/// <summary>What decides first who is drawn over whom.</summary>
public static class SortingLayers
{
    /// <summary>-1: no such layer.</summary>
    public static int IndexOf(string name) => Array.IndexOf(ProjectSettings.Current.SortingLayers, name);
}
