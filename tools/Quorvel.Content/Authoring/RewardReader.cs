using System.Globalization;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

/// <summary>
/// Reads rewards as authors write them: "gold 50; random Common 8; oakChest". The outcome of a random reward depends on its id, so each reward gets a
/// unique one, derived from its position.
/// </summary>
sealed class RewardReader(GameContent content)
{
    // Some screens and saves convert amounts to single precision.
    public const long MaxAmount = 16_777_215;

    const string RandomCards = "random ";

    readonly HashSet<string> usedIds = [];

    /// <summary>The chests that are being read, to detect those that contain themselves.</summary>
    readonly Stack<string> openChests = [];

    /// <param name="owner">The id of what grants the rewards.</param>
    public List<PackedDto> Read(string text, string owner, Place place) =>
        [.. ReadRecords(text.Split(';', StringSplitOptions.TrimEntries), owner + "_r", place).Select(DataMapper.Pack)];

    /// <summary>Reads amounts of resources only, for prizes and prices.</summary>
    public List<ResourceDto> ReadResources(string text, Place place)
    {
        var resources = new List<ResourceDto>();
        foreach (var part in text.Split(';', StringSplitOptions.TrimEntries))
        {
            if (TryReadAmount(part, out var id, out var amount) && content.Ids.Resources.Contains(id))
                resources.Add(new ResourceDto { DefinitionId = id, Amount = amount });
            else
                place.Fault($"'{part}' is not a resource with an amount; expected something like 'gold 20'.");
        }

        return resources;
    }

    /// <summary>Reads a reward with an amount of one, which may be multiplied later.</summary>
    public PackedDto ReadUnit(string thing, string id, Place place) => DataMapper.Pack(ReadRecord(thing + " 1", id, place));

    IEnumerable<NakamaDto> ReadRecords(IEnumerable<string> texts, string idPrefix, Place place) =>
        texts.Select((text, index) => ReadRecord(text, idPrefix + (index + 1).ToString(CultureInfo.InvariantCulture), place));

    NakamaDto ReadRecord(string text, string rewardId, Place place)
    {
        place.Expect(usedIds.Add(rewardId), $"its reward would have the id {rewardId}, which is already in use; give the owner of the reward a different id.");
        var baseData = new BaseRewardDto { RewardId = rewardId };
        var ids = content.Ids;
        if (content.Chests.TryGetValue(text, out var chest))
            return ReadChest(text, chest, rewardId, place);
        if (ids.Arenas.Contains(text))
            return new UnlockMilestoneRewardDto { BaseData = baseData, MilestoneId = text };

        if (TryReadAmount(text, out var thing, out var amount))
        {
            place.Expect(amount is > 0 and <= MaxAmount, $"'{text}' needs an amount from 1 to {MaxAmount}.");
            if (ids.Resources.Contains(thing) || ids.Units.Contains(thing))
                return new ResourceRewardDto { BaseData = baseData, Resource = thing, Amount = amount };
            if (ids.Spells.Contains(thing))
                return new SpellRewardDto { BaseData = baseData, SpellDefinitionId = thing, Amount = amount };
            if (thing.StartsWith(RandomCards, StringComparison.Ordinal) && Enum.TryParse<UnitRarity>(thing[RandomCards.Length..], out var rarity))
                return new RandomCardRewardDto { BaseData = baseData, Rarity = rarity, Amount = amount };
        }

        place.Fault($"'{text}' is not a reward; expected an id from {Ids.File} with an amount, 'random Rare 2', a chest or an arena.");
        return new LootContainerRewardDto { BaseData = baseData };
    }

    LootContainerRewardDto ReadChest(string chestId, Chest chest, string rewardId, Place place)
    {
        if (openChests.Contains(chestId))
        {
            place.Fault($"{chestId} contains itself.");
            return new LootContainerRewardDto();
        }

        openChests.Push(chestId);
        place = place with { File = Chest.File, Entry = chestId };
        var always = chest.Always.Split(';', StringSplitOptions.TrimEntries);
        var rewards = ReadRecords(always, rewardId + "_", place).ToList();
        var oneOfId = $"{rewardId}_{always.Length + 1}";
        rewards.Add(new RandomRewardDto
        {
            BaseData = new BaseRewardDto { RewardId = oneOfId },
            Rewards = [.. ReadRecords(chest.OneOf.Keys, oneOfId + "_", place).Select(DataMapper.Pack)],
            Weights = [.. chest.OneOf.Values],
        });
        openChests.Pop();
        return new LootContainerRewardDto
        {
            BaseData = new BaseRewardDto { RewardId = rewardId, AssetId = chestId },
            Rewards = [.. rewards.Select(DataMapper.Pack)],
        };
    }

    static bool TryReadAmount(string text, out string thing, out long amount)
    {
        var space = text.LastIndexOf(' ');
        thing = space < 0 ? "" : text[..space];
        amount = 0;
        return space > 0 && long.TryParse(text.AsSpan(space + 1), CultureInfo.InvariantCulture, out amount);
    }
}
