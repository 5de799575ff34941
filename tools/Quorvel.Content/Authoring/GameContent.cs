using System.Globalization;
using YamlDotNet.Core;
using YamlDotNet.Core.Events;
using YamlDotNet.RepresentationModel;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Quorvel.Content;

/// <summary>All authored content, exactly as written.</summary>
/// <param name="boardFolder">The folder of the boards' templates, from which boards are read.</param>
sealed class GameContent(string folder, string boardFolder)
{
    public static readonly IDeserializer Reader = new DeserializerBuilder()
        .WithNamingConvention(CamelCaseNamingConvention.Instance)
        .WithEnforceRequiredMembers()
        .WithEnforceNullability()
        .WithDuplicateKeyChecking()
        .WithTypeConverter(new EnumReader())
        .Build();

    public Ids Ids { get; } = Read<Ids>(folder, Ids.File);
    public UnitsFile Units { get; } = Read<UnitsFile>(folder, UnitsFile.File);
    public CardLevelsFile CardLevels { get; } = Read<CardLevelsFile>(folder, CardLevelsFile.File);
    public Dictionary<string, Monster> Monsters { get; } = Read<Dictionary<string, Monster>>(folder, Monster.File);
    public Dictionary<string, PowerUp> PowerUps { get; } = Read<Dictionary<string, PowerUp>>(folder, PowerUp.File);
    public Dictionary<string, Spell> Spells { get; } = Read<Dictionary<string, Spell>>(folder, Spell.File);
    public Dictionary<string, Board> Boards { get; } = Board.LoadAll(boardFolder);
    public DuelsFile Duels { get; } = Read<DuelsFile>(folder, DuelsFile.File);
    public BattlesFile Battles { get; } = Read<BattlesFile>(folder, BattlesFile.File);
    public Dictionary<string, Resource> Resources { get; } = Read<Dictionary<string, Resource>>(folder, Resource.File);
    public Dictionary<string, Chest> Chests { get; } = Read<Dictionary<string, Chest>>(folder, Chest.File);
    public ArenasFile Arenas { get; } = Read<ArenasFile>(folder, ArenasFile.File);
    public LaddersFile Ladders { get; } = Read<LaddersFile>(folder, LaddersFile.File);
    public QuestsFile Quests { get; } = Read<QuestsFile>(folder, QuestsFile.File);
    public CastleFile Castle { get; } = Read<CastleFile>(folder, CastleFile.File);
    public Dictionary<string, Dictionary<string, float>> Constants { get; } =
        Read<Dictionary<string, Dictionary<string, float>>>(folder, ConstantGroups.File);

    public RulesFile Rules { get; } = Read<RulesFile>(folder, RulesFile.File);

    public float GetConstant(string group, string name) =>
        Constants.GetValueOrDefault(group)?.TryGetValue(name, out var value) == true
            ? value
            : throw new ContentException($"content/{ConstantGroups.File}: {group}: needs {name}.");

    /// <summary>An unreadable file ends the program, as nothing else could be checked without it.</summary>
    static T Read<T>(string folder, string file)
    {
        try
        {
            var text = File.ReadAllText(Path.Combine(folder, file));

            // The parser would name the line where the entry around the tab starts.
            var tab = Array.FindIndex(text.Split('\n'), line => line.TrimStart(' ').StartsWith('\t'));
            if (tab >= 0)
                throw new ContentException($"content/{file}({tab + 1}): is indented with a tab; use spaces.");

            CheckValues(text, file);
            return Reader.Deserialize<T>(text);
        }
        catch (YamlException exception)
        {
            throw new ContentException(
                $"content/{file}({exception.Start.Line}): {exception.InnerException?.Message ?? exception.Message}", exception);
        }
    }

    /// <summary>
    /// An entry without a value would be read as null even if its type doesn't allow it, and cause an exception on first use. No amount, duration or
    /// factor can be negative; rewards and prices are texts, and checked by <see cref="RewardReader"/>.
    /// </summary>
    static void CheckValues(string text, string file)
    {
        var yaml = new YamlStream();
        yaml.Load(new StringReader(text));
        var faults = new Faults();
        if (yaml.Documents.Count == 0)
            faults.Add(file, "the file", "is empty.");
        else
            Check(yaml.Documents[0].RootNode, new Place(faults, file, ""));
        if (faults.All.Count > 0)
            throw new ContentException(string.Join('\n', faults.All));

        static void Check(YamlNode node, Place place)
        {
            switch (node)
            {
                case YamlScalarNode { Style: ScalarStyle.Plain, Value: null or "" or "~" or "null" }:
                    place.Fault("is empty; enter a value or remove the entry.");
                    break;
                case YamlScalarNode { Style: ScalarStyle.Plain, Value: var text }
                    when double.TryParse(text, CultureInfo.InvariantCulture, out var number) && number < 0:
                    place.Fault($"{text} is less than 0.");
                    break;
                case YamlMappingNode entries:
                    foreach (var (name, value) in entries)
                        Check(value, Below(place, name.ToString()));
                    break;
                case YamlSequenceNode entries:
                    for (var i = 0; i < entries.Children.Count; i++)
                        Check(entries[i], Below(place, (i + 1).ToString(CultureInfo.InvariantCulture)));
                    break;
            }
        }

        static Place Below(Place place, string part) => place.Entry.Length == 0 ? place with { Entry = part } : place.In(part);
    }
}

/// <summary>Lists the valid names if there is no such value.</summary>
sealed class EnumReader : IYamlTypeConverter
{
    public bool Accepts(Type type) => type.IsEnum;

    public object ReadYaml(IParser parser, Type type, ObjectDeserializer rootDeserializer)
    {
        var name = parser.Consume<Scalar>().Value;
        return Enum.TryParse(type, name, ignoreCase: true, out var value)
            ? value
            : throw new FormatException($"'{name}' must be one of {string.Join(", ", Enum.GetNames(type))}.");
    }

    public void WriteYaml(IEmitter emitter, object? value, Type type, ObjectSerializer serializer) => throw new NotSupportedException();
}

sealed class ContentException(string message, Exception? inner = null) : Exception(message, inner);
