using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quorvel.Data;
using Quorvel.Records;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>The files that the game reads, generated from the authored content. They are committed, so that the game builds without this tool.</summary>
sealed class PackedAssets
{
    public const string GameDesign = "gamedesign/Offline_GameDesignResponse.json";

    /// <summary>A battle loads the graphs of its participants, and those that any battle may need.</summary>
    const string BehaviorLabels = """
        [
          { "match": "((unit|monster|spell)_[A-Za-z]+)(_[A-Za-z]+)?_behavior", "labels": ["$1"] },
          { "match": "powerUp_.+_behavior", "labels": ["powerUps"] },
          { "match": "(fx_.+|ability_.+|frenzy_.+|monster_(regular|ratFast|waspFast|miniBossRegular))_behavior", "labels": ["battle_misc"] }
        ]

        """;

    /// <summary>Files with these names are always generated: those that no longer have a source are deleted.</summary>
    static readonly (string Folder, string Names)[] Packed =
        [("behaviors", "*_behavior.json"), ("gamedesign", "*.json"), ("matches", "*MatchConfig.json")];

    readonly SortedDictionary<string, string> files = new(StringComparer.Ordinal);

    public PackedAssets(GameContent content, Faults faults)
    {
        var pack = new ContentPack(content, faults);
        files.Add(GameDesign, WriteGameDesign(pack.Records));
        foreach (var (name, config) in content.Battles.CreateConfigs(pack))
            files.Add($"matches/{name}.json", Write(config));

        var behaviors = BehaviorBook.Write();
        BehaviorCheck.Run(behaviors, pack);
        foreach (var (id, models) in behaviors)
            files.Add(
                $"behaviors/{id}_behavior.json",
                JsonConvert.SerializeObject(models, Formatting.None, BehaviorSerializerSettings.Settings) + "\n");
        files.Add("behaviors/labels.json", BehaviorLabels);
    }

    public string this[string file] => files[file];

    /// <summary>Lists the files that are missing from the folder, differ, or should be deleted.</summary>
    public List<string> FindDifferences(string assetFolder)
    {
        var present = Packed.SelectMany(packed => Directory.GetFiles(Path.Combine(assetFolder, packed.Folder), packed.Names))
            .Select(path => Path.GetRelativePath(assetFolder, path).Replace('\\', '/'));
        return
        [
            .. files.Where(file => ReadFile(Path.Combine(assetFolder, file.Key)) != file.Value).Select(file => file.Key),
            .. present.Except(files.Keys),
        ];
    }

    public void Save(string assetFolder)
    {
        foreach (var file in FindDifferences(assetFolder))
        {
            var path = Path.Combine(assetFolder, file);
            if (!files.TryGetValue(file, out var text))
            {
                File.Delete(path);
                continue;
            }

            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
    }

    /// <summary>Writes one record per line, so that changing a number changes a single line.</summary>
    public static string WriteGameDesign(IReadOnlyList<NakamaDto> records)
    {
        var content = string.Join(",\n", records.Select(record => JsonConvert.SerializeObject(DataMapper.Pack(record))));
        var checksum = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(content)))[..16];
        return $"{{\"Checksum\":\"{checksum}\",\"Content\":[\n{content}\n]}}\n";
    }

    static string? ReadFile(string path) => File.Exists(path) ? File.ReadAllText(path) : null;

    static string Write(JObject config)
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture) { NewLine = "\n" };
        using var writer = new JsonTextWriter(text) { Formatting = Formatting.Indented, Indentation = 2 };
        config.WriteTo(writer);
        text.WriteLine();
        return text.ToString();
    }
}
