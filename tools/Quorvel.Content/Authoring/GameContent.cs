using YamlDotNet.Core;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Quorvel.Content;

/// <summary>All that the authors wrote, as they wrote it.</summary>
/// <param name="boardFolder">Boards are drawn where they stand: in their templates.</param>
sealed class GameContent(string folder, string boardFolder)
{
    public static readonly IDeserializer Reader = new DeserializerBuilder()
        .WithNamingConvention(CamelCaseNamingConvention.Instance)
        .WithEnforceRequiredMembers()
        .WithEnforceNullability()
        .WithDuplicateKeyChecking()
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

    /// <summary>A file that cannot be read at all ends the work: nothing else could be judged without it.</summary>
    static T Read<T>(string folder, string file)
    {
        try
        {
            using var text = File.OpenText(Path.Combine(folder, file));
            return Reader.Deserialize<T>(text);
        }
        catch (YamlException exception)
        {
            throw new ContentException(
                $"content/{file}({exception.Start.Line}): {exception.InnerException?.Message ?? exception.Message}", exception);
        }
    }
}

sealed class ContentException(string message, Exception? inner = null) : Exception(message, inner);
