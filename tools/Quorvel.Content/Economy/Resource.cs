using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

/// <summary>A resource, as authored.</summary>
sealed class Resource
{
    public const string File = "resources.yaml";

    static readonly string[] Types = ["hard_currency", "soft_currency", "currency", "ladder"];
    static readonly string[] AllLadders = [LadderIds.Arena, LadderIds.Pve, LadderIds.SeasonPassFree, LadderIds.SeasonPassPremium];

    public required string Type { get; init; }
    public required long Max { get; init; }

    /// <summary>The currency that pays for missing amounts.</summary>
    public string? BoughtWith { get; init; }

    public bool IsPremium { get; init; }
    public List<string> Ladders { get; init; } = [];

    public static void Pack(ContentPack pack)
    {
        foreach (var (id, resource) in new Described<Resource>(pack.Faults, File, pack.Ids.Resources, pack.Content.Resources).Entries)
        {
            var place = pack.At(File, id);
            place.Expect(resource.Max is > 0 and <= RewardReader.MaxAmount, $"needs a max from 1 to {RewardReader.MaxAmount}.");
            place.Expect(
                resource.BoughtWith is null || pack.Ids.Resources.Contains(resource.BoughtWith),
                $"it cannot be bought with {resource.BoughtWith}, because there is no such resource.");
            place.Expect(Types.Contains(resource.Type), $"its type must be one of {string.Join(", ", Types)}.");
            foreach (var ladder in resource.Ladders)
                place.Expect(AllLadders.Contains(ladder), $"there is no ladder {ladder}.");
            pack.Add(new ResourceDefinitionDto
            {
                Id = id,
                ResourceType = resource.Type,
                Traits = [.. resource.GetTraits().Select(DataMapper.Pack)],
            });
        }

        foreach (var unit in pack.Ids.Units)
        {
            pack.Add(new ResourceDefinitionDto
            {
                Id = unit,
                ResourceType = ResourceDefinition.UnitCardType,
                Traits = [DataMapper.Pack(new NotSmallerZeroTraitDto()), DataMapper.Pack(new UnitCardResourceTraitDto { UnitDefinitionId = unit })],
            });
        }
    }

    IEnumerable<NakamaDto> GetTraits()
    {
        yield return new NotSmallerZeroTraitDto();
        yield return new CappingTraitDto { Max = Max };
        if (BoughtWith is not null)
            yield return new ConversionTraitDto { Resource = BoughtWith };
        if (IsPremium)
            yield return new PremiumTraitDto();
        if (Ladders.Count > 0)
            yield return new LadderResourceTraitDto { LadderIds = Ladders };
    }
}
