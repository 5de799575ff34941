using Quorvel.Data;

namespace Quorvel.Content;

/// <summary>Converts the authored content into the records of the game design, and reports faults on the way.</summary>
sealed class ContentPack
{
    readonly List<NakamaDto> records = [];

    public ContentPack(GameContent content, Faults faults)
    {
        Content = content;
        Faults = faults;
        Rewards = new RewardReader(content);

        content.Ids.Check(faults);
        ConstantGroups.Pack(this);
        content.Rules.Pack(this);
        Resource.Pack(this);
        content.Units.Pack(this);
        content.CardLevels.Pack(this);
        Monster.Pack(this);
        content.Duels.Pack(this);
        PowerUp.Pack(this);
        Spell.Pack(this);
        content.Arenas.Pack(this);
        content.Ladders.Pack(this);
        content.Quests.Pack(this);
        content.Castle.Pack(this);
        Chest.Check(this);
    }

    public GameContent Content { get; }
    public Ids Ids => Content.Ids;
    public Faults Faults { get; }
    public RewardReader Rewards { get; }
    public IReadOnlyList<NakamaDto> Records => records;

    public void Add(NakamaDto record) => records.Add(record);

    public Place At(string file, string entry) => new(Faults, file, entry);
}
