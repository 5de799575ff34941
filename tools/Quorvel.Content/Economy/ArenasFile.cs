using System.Globalization;
using Quorvel.Records;

namespace Quorvel.Content;

sealed class ArenasFile
{
    public const string File = "arenas.yaml";

    const string Gold = "gold ";
    const int MaxProduced = 2000;

    public required int GarrisonHours { get; init; }
    public required Dictionary<string, Arena> Arenas { get; init; }

    public void Pack(ContentPack pack)
    {
        var level = 0;
        foreach (var (id, arena) in new Described<Arena>(pack.Faults, File, pack.Ids.Arenas, Arenas).Entries)
        {
            var place = pack.At(File, id);
            place.Expect(
                arena.Garrison.Count > 0 && arena.Garrison[0].StartsWith(Gold, StringComparison.Ordinal),
                "gold must come first in its garrison.");
            foreach (var unit in arena.Units)
                place.Expect(pack.Ids.Units.Contains(unit), $"there is no unit {unit}.");

            var prize = pack.Rewards.ReadResources(arena.Win, place);
            place.Expect(prize.TrueForAll(resource => resource.Amount > 0), $"'{arena.Win}': winners must not lose anything, so all amounts must be above 0.");
            pack.Add(new ArenaDefinitionDto
            {
                Id = id,
                Level = ++level,
                Name = arena.Name,
                WinResources = prize,
                LossResources = pack.Rewards.ReadResources(arena.Loss, place),
                GarrisonData = new GarrisonData
                {
                    UnitIds = arena.Units,
                    ProductionData = new GarrisonProductionData
                    {
                        ProductionTime = TimeSpan.FromHours(GarrisonHours),
                        Productions =
                            [.. arena.Garrison.Select((line, index) => ReadProduction(line, $"{id}_garrison_{index + 1}", place, pack))],
                    },
                },
            });
        }
    }

    /// <summary>Reads a line such as "elixir 12" or "random Rare 0.3 @ 0.5": the amount per hour, and the chance of keeping it.</summary>
    GarrisonProductionInfo ReadProduction(string line, string rewardId, Place place, ContentPack pack)
    {
        var parts = line.Split('@', StringSplitOptions.TrimEntries);
        var space = parts[0].LastIndexOf(' ');
        var chance = 1f;
        if (space < 0
            || !float.TryParse(parts[0].AsSpan(space + 1), CultureInfo.InvariantCulture, out var perHour)
            || (parts.Length > 1 && !float.TryParse(parts[1], CultureInfo.InvariantCulture, out chance)))
        {
            place.Fault($"'{line}' is not a valid production; expected something like 'wood 7' or 'random Rare 0.3 @ 0.5'.");
            return new GarrisonProductionInfo();
        }

        place.Expect(chance is > 0 and <= 1, $"'{line}' needs a chance above 0 and up to 1.");
        place.Expect(
            perHour * GarrisonHours is >= 1 and < MaxProduced, $"'{line}' must produce at least 1 and less than {MaxProduced} within {GarrisonHours} hours.");
        return new GarrisonProductionInfo
        {
            Reward = pack.Rewards.ReadUnit(parts[0][..space], rewardId, place),
            GenerationRate = perHour,
            DropChance = chance,
        };
    }
}

/// <summary>An arena, as authored.</summary>
sealed class Arena
{
    public required string Name { get; init; }
    public required long Trophies { get; init; }
    public required string Win { get; init; }
    public required string Loss { get; init; }
    public required List<string> Garrison { get; init; }
    public required List<string> Units { get; init; }
}
