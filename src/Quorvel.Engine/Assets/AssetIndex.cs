using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using System.Xml;
using Newtonsoft.Json;

namespace Quorvel.Engine;

enum AssetKind { Template, Scene, Config, Text, Picture, Sheet, Figure, Sound }

/// <summary>A file of the game, or a folder of pictures that form a sheet.</summary>
/// <param name="Address">Its path below assets, without extension.</param>
/// <param name="Class">The class of a config. For a template that is made for several figures, the rule that selects them.</param>
sealed record AssetFile(string Path, string Address, string Extension, AssetKind Kind, string Class)
{
    internal string Name => Address[(Address.LastIndexOf('/') + 1)..];

    /// <summary>The figure that this copy of such a template is made for.</summary>
    internal string? MadeFor { get; init; }

    /// <summary>Whether this is a figure at a higher resolution, to be shown enlarged.</summary>
    internal bool IsLarge { get; init; }

    /// <summary>Whether the asset can be found by its name alone. The names of sheets and figures belong to the templates that show them.</summary>
    internal bool HasAlias => Kind is not (AssetKind.Sheet or AssetKind.Figure);

    /// <summary>The SVG files that the asset consists of, sorted by name.</summary>
    internal string[] Pictures => Kind switch
    {
        AssetKind.Picture or AssetKind.Figure => [Path],
        AssetKind.Sheet => [.. Directory.GetFiles(Path, "*.svg").Order(StringComparer.Ordinal)],
        _ => []
    };

    /// <summary>Whether the asset can be loaded as a <paramref name="kind"/>. For a component, the template's root must have one.</summary>
    internal bool Fits(Type kind) => Kind switch
    {
        AssetKind.Scene => kind == typeof(Scene),
        AssetKind.Template => kind == typeof(SceneObject) || TemplateBuilder.RootHas(this, kind),
        AssetKind.Config => AuthoredTypes.Find(Class, kind, out _) != null,
        AssetKind.Text => kind == typeof(TextAsset),
        AssetKind.Picture => kind == typeof(Sprite) || kind == typeof(Texture),
        AssetKind.Sheet or AssetKind.Figure => kind == typeof(SpriteSheet),
        AssetKind.Sound => kind == typeof(AudioClip),
        _ => false
    };

    public override string ToString() => Address + Extension;
}

/// <summary>
/// All files below assets, by address and by name. Keys are only looked up here and never combined into a path, so texts from files
/// or servers can't reach any other file.
/// </summary>
sealed partial class AssetIndex
{
    const string Resources = "resources/", Sheets = "sheets/", Figures = "figures/", Labels = "labels.json";

    /// <summary>The suffix for a figure that fills half the screen, where the version used on the board would be blurred.</summary>
    const string Large = "@large";

    sealed record LabelRule(string Match, string[] Labels);

    static readonly ConcurrentDictionary<string, (DateTime Written, string Class)> classes = new();
    static AssetIndex? current;

    readonly Dictionary<string, AssetFile> byAddress = [], byName = [], packaged = [];
    readonly Dictionary<string, List<AssetFile>> byLabel = [];
    readonly List<string> faults = [];
    readonly string root;

    /// <summary>Created when the game first requests an asset.</summary>
    internal static AssetIndex Current
    {
        get
        {
            if (current != null) return current;
            current = new(GameLoop.Options.Assets);
            foreach (string fault in current.Faults) Diagnostics.Error(fault);
            return current;
        }
    }

    AssetIndex(string root)
    {
        this.root = root;
        if (!Directory.Exists(root)) return;
        var paths = Directory.GetFiles(root, "*", SearchOption.AllDirectories);
        var files = new AssetFile?[paths.Length];
        Parallel.For(0, paths.Length, i => files[i] = Describe(paths[i]));
        var sheets = from path in paths
            where AddressOf(path).StartsWith(Sheets, StringComparison.Ordinal)
            group path by Path.GetDirectoryName(path) into folder
            select new AssetFile(folder.Key, AddressOf(folder.Key), "", AssetKind.Sheet, "");
        var found = files.OfType<AssetFile>().Concat(sheets).ToList();
        All = [.. found.Concat(MakeForFigures(found)).OrderBy(f => f.Address, StringComparer.Ordinal)];
        var rules = paths.Where(p => Path.GetFileName(p) == Labels).Order(StringComparer.Ordinal).Select(ReadRules).ToArray();
        foreach (var file in All) Add(file, rules);
    }

    /// <summary>All files, including packaged ones, sorted by address.</summary>
    internal AssetFile[] All { get; } = [];

    /// <summary>Names that two files share, and rules that can't be read.</summary>
    internal IReadOnlyList<string> Faults => faults;

    /// <summary>
    /// Creates one copy of a template for each matching figure: &lt;Template for="(unit_[A-Za-z]+): $1_castle" params="id"&gt;
    /// gives every hero such a template, next to this file, unless it has one of its own.
    /// </summary>
    List<AssetFile> MakeForFigures(List<AssetFile> files)
    {
        var own = files.Where(f => f.HasAlias).Select(f => f.Name).ToHashSet();
        List<AssetFile> made = [];
        foreach (var template in files.Where(f => f is { Kind: AssetKind.Template, Class.Length: > 0 }))
        {
            string[] rule = template.Class.Split(": ");
            Regex pattern;
            try { pattern = new($"^(?:{rule[0]})$"); }
            catch (ArgumentException e)
            {
                faults.Add($"{template}: {e.Message}");
                continue;
            }
            made.AddRange(
                from figure in files
                where figure.Kind == AssetKind.Figure
                let match = pattern.Match(figure.Name)
                where match.Success && !own.Contains(match.Result(rule[^1]))
                select template with { Address = template.Address[..^template.Name.Length] + match.Result(rule[^1]), Class = "", MadeFor = match.Groups[1].Value });
        }
        return made;
    }

    void Add(AssetFile file, (string Folder, LabelRule[] Rules)[] rules)
    {
        if (file.Address.StartsWith(Resources, StringComparison.Ordinal))
        {
            string key = file.Address[Resources.Length..];
            packaged[key] = packaged[key + file.Extension] = file;
            return;
        }
        byAddress[file.Address] = byAddress[file.ToString()] = file;
        if (file.HasAlias)
        {
            if (byName.TryGetValue(file.Name, out var other))
                faults.Add($"{other} and {file} have the same name; asset names must be unique in the whole game");
            byName[file.Name] = byName[file.Name + file.Extension] = file;
        }

        Label(file.Name, file);
        foreach (var (folder, ofFolder) in rules)
            if (file.Address.StartsWith(folder, StringComparison.Ordinal))
                foreach (var rule in ofFolder)
                    if (Regex.Match(file.Name, $"^(?:{rule.Match})$") is { Success: true } match)
                        foreach (string label in rule.Labels) Label(match.Result(label), file);
    }

    void Label(string label, AssetFile file)
    {
        if (!byLabel.TryGetValue(label, out var list)) byLabel[label] = list = [];
        if (!list.Contains(file)) list.Add(file);
    }

    string AddressOf(string path) => Path.ChangeExtension(Path.GetRelativePath(root, path).Replace('\\', '/'), null);

    AssetFile? Describe(string path)
    {
        string address = AddressOf(path), extension = Path.GetExtension(path);
        AssetKind? kind = extension switch
        {
            ".xml" => ClassOf(path).Split(' ')[0] switch { "Template" => AssetKind.Template, "Scene" => AssetKind.Scene, _ => AssetKind.Config },
            ".json" when address is "project" or "shaders/shaders" || Path.GetFileName(path) == Labels => null,
            ".json" => ClassOf(path).Length > 0 ? AssetKind.Config : AssetKind.Text,
            ".txt" => AssetKind.Text,
            ".svg" when address.StartsWith(Sheets, StringComparison.Ordinal) => null,
            ".svg" => address.StartsWith(Figures, StringComparison.Ordinal) ? AssetKind.Figure : AssetKind.Picture,
            ".ogg" => AssetKind.Sound,
            _ => null
        };
        return kind is { } k
            ? new(path, address, extension, k, k is AssetKind.Config ? ClassOf(path) : k is AssetKind.Template ? ClassOf(path)["Template".Length..].Trim() : "")
            : null;
    }

    /// <summary>The root element of an XML file, or the "$type" at the start of a JSON file.</summary>
    static string ClassOf(string path)
    {
        var written = File.GetLastWriteTimeUtc(path);
        if (classes.TryGetValue(path, out var known) && known.Written == written) return known.Class;
        using var text = new StreamReader(path);
        string found = "";
        if (path.EndsWith(".xml", StringComparison.Ordinal))
            try
            {
                using var xml = XmlReader.Create(text);
                if (xml.MoveToContent() == XmlNodeType.Element) found = $"{xml.LocalName} {xml.GetAttribute("for")}".TrimEnd();
            }
            catch (XmlException) { /* Loading the file reports the fault. */ }
        else
        {
            Span<char> head = stackalloc char[256];
            if (TypeFirst().Match(new string(head[..text.ReadBlock(head)])) is { Success: true } match) found = match.Groups[1].Value;
        }
        classes[path] = (written, found);
        return found;
    }

    [GeneratedRegex(@"^\s*\{\s*""\$type""\s*:\s*""([^""]+)""")]
    private static partial Regex TypeFirst();

    (string, LabelRule[]) ReadRules(string path)
    {
        try
        {
            var strict = new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error };
            var rules = JsonConvert.DeserializeObject<LabelRule[]>(File.ReadAllText(path), strict)!;
            foreach (var rule in rules) _ = new Regex(rule.Match);
            return (AddressOf(path)[..^"labels".Length], rules);
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            faults.Add($"{Path.GetRelativePath(root, path)}: {e.Message}");
            return ("", []);
        }
    }

    // ------------------------------------------------------------------ looking up

    internal AssetFile? Find(string key)
    {
        const string Prefix = "Assets/";
        if (key.StartsWith(Prefix, StringComparison.Ordinal)) key = key[Prefix.Length..];
        return byAddress.GetValueOrDefault(key) ?? byName.GetValueOrDefault(key);
    }

    /// <summary>Finds the sheet or figure that "Ui:button" or "unit_archer:head" name before the colon.</summary>
    internal AssetFile? FindSheet(string name) => name.EndsWith(Large, StringComparison.Ordinal)
        ? Find(Figures + name[..^Large.Length]) is { } figure ? figure with { IsLarge = true } : null
        : Find(Sheets + name) ?? Find(Figures + name);

    internal AssetFile? FindPackaged(string path) => packaged.GetValueOrDefault(path);
    internal IReadOnlyList<AssetFile> FindLabelled(string label) => byLabel.GetValueOrDefault(label, []);
    internal IEnumerable<string> Names => All.Where(f => f.HasAlias).Select(f => f.Name);
    internal IEnumerable<string> SheetNames => All.Where(f => !f.HasAlias).Select(f => f.Name);

    [OnEngineStart]
    internal static void Reset() => current = null;
}
