using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

sealed class UnitsFile
{
    public const string File = "units.yaml";
    public const int MaxCardLevel = 15;

    const string AttackSpeed = "attack_speed";
    const string FirstUnit = "unit_archer";
    const string FirstArena = "arena_1";
    const int DeckSize = 5;

    public required Dictionary<string, Growth> Growth { get; init; }
    public required Dictionary<string, Unit> Units { get; init; }

    public void Pack(ContentPack pack)
    {
        var units = new Described<Unit>(pack.Faults, File, pack.Ids.Units, Units).Entries;
        foreach (var (name, growth) in Growth)
        {
            pack.At(File, name).Expect(
                growth.Ranks.Length == UnitDefinition.MaxMergeRank - 1 && growth.ManaLevels.Length == UnitDefinition.MaxManaPowerUpLevel - 1,
                "needs a number for each rank from 2 to 7 and for each mana level from 2 to 5.");
        }

        foreach (var (id, unit) in units)
            pack.Add(Convert(id, unit, pack.At(File, id), pack));
        CheckCollection(units, pack.At(File, "units"));
    }

    UnitDefinitionDto Convert(string id, Unit unit, Place place, ContentPack pack)
    {
        place.Expect(pack.Ids.Arenas.Contains(unit.Arena), $"there is no arena {unit.Arena}.");
        place.Expect(
            pack.Ids.DisplayStats.Contains(unit.Shows), $"cards cannot show '{unit.Shows}'; choose one of the displayStats in {Ids.File}.");
        place.Expect(unit.Stats.Values.Any(stat => stat.Grows is not null), "needs at least one stat that grows, so that every card level makes a difference.");
        place.Expect(
            unit.Stats.Any(stat => stat.Value.Grows is not null && GetShownName(stat.Key) == unit.Shows),
            $"cannot show '{unit.Shows}': no mana level raises it.");
        var attackSpeed = unit.Stats.GetValueOrDefault(AttackSpeed);
        place.Expect(
            attackSpeed is { Grows: null, Base: >= 0 and <= 1.25f },
            "needs an attack_speed from 0 to 1.25 that does not grow, because units only read it when they are created.");
        foreach (var (name, stat) in unit.Stats)
        {
            place.Expect(pack.Ids.Stats.Contains(name), $"{name} is not one of the stats in {Ids.File}.");
            place.Expect(
                stat.Grows is null || Growth.ContainsKey(stat.Grows), $"{name} cannot grow as '{stat.Grows}': there is no such growth.");
            place.Expect(
                stat.Ranks is null || stat.Ranks.Length == UnitDefinition.MaxMergeRank - 1,
                $"{name} needs a value for each rank from 2 to 7.");
            place.CheckTime(name, stat.Base);
        }

        var shown = unit.Stats.Values.Select(stat => stat.Grows).FirstOrDefault(growth => growth is not null && Growth.ContainsKey(growth));
        return new UnitDefinitionDto
        {
            Id = id,
            Rarity = unit.Rarity,
            Faction = unit.Faction,
            UnitType = unit.Type,
            Target = unit.Target,
            ArenaUnlock = unit.Arena,
            IsInitialUnit = unit.IsInitial,
            UpgradeResource = id,
            CardLevels = [.. Enumerable.Range(1, MaxCardLevel).Select(level => new UnitCardLevelDefinitionDto
            {
                CardLevel = level,
                Variables = [.. unit.Stats.Select(stat => new GameDesignVariableDefinitionDto
                {
                    Name = stat.Key,
                    Value = FindGrowth(stat.Value)?.GetLevelValue(stat.Value.Base, level) ?? stat.Value.Base,
                })],
            })],
            MergeRanks = [.. Enumerable.Range(2, UnitDefinition.MaxMergeRank - 1).Select(rank => new UnitMergeRankDefinitionDto
            {
                MergeRank = rank,
                Modifiers = [.. GetModifiers(unit, growth => growth.Ranks, stat => stat.Ranks, rank - 2)],
            })],
            ManaPowerUps = [.. Enumerable.Range(2, UnitDefinition.MaxManaPowerUpLevel - 1).Select(level => new UnitManaPowerUpDefinitionDto
            {
                ManaPowerUpLevel = level,
                Modifiers = [.. GetModifiers(unit, growth => growth.ManaLevels, _ => null, level - 2)],
                DisplayData =
                    new UnitPowerUpLevelDisplayDto { Key = unit.Shows, Value = shown is null ? 0 : Growth[shown].GetManaLevelGain(level) },
            })],
        };
    }

    /// <summary>Cards use fewer names than there are stats.</summary>
    static string GetShownName(string stat) => stat switch
    {
        "leaping_damage" => "chain_damage",
        "venom_damage" or "puddle_damage" => "poison_damage",
        "damage_buff" or "attack_speed_buff" => "buff",
        "slow" => "slowdown",
        "vulnerability" or "teleport_chance" => "efficiency",
        _ => stat,
    };

    Growth? FindGrowth(UnitStat stat) => stat.Grows is null ? null : Growth.GetValueOrDefault(stat.Grows);

    IEnumerable<UnitVariableModifierDefinitionDto> GetModifiers(
        Unit unit, Func<Growth, float[]> factors, Func<UnitStat, float[]?> values, int index)
    {
        foreach (var (name, stat) in unit.Stats)
        {
            if (FindGrowth(stat) is { } growth)
                yield return new() { Name = name, Operation = OperationType.Multiplication, Value = factors(growth).ElementAtOrDefault(index) };
            else if (values(stat) is { } own)
                yield return new() { Name = name, Operation = OperationType.Override, Value = own.ElementAtOrDefault(index) };
        }
    }

    static void CheckCollection(IReadOnlyList<(string Id, Unit Value)> units, Place place)
    {
        var initial = units.Where(unit => unit.Value.IsInitial).ToList();
        place.Expect(initial.Count <= DeckSize, $"no more than {DeckSize} units can be initial, because the deck has no more slots.");
        place.Expect(
            initial.Any(unit => unit is { Id: FirstUnit, Value.Rarity: UnitRarity.Common }),
            $"{FirstUnit} must be initial and Common, because the first battle needs it.");

        var first = units.Where(unit => unit.Value.Arena == FirstArena).Select(unit => unit.Value).ToList();
        foreach (var rarity in Enum.GetValues<UnitRarity>())
            place.Expect(
                first.Exists(unit => unit.Rarity == rarity),
                $"{FirstArena} needs a unit that is {rarity}; otherwise, new players could not get random cards of that rarity.");
        var commons = first.FindAll(unit => unit.Rarity == UnitRarity.Common);
        place.Expect(
            commons.Count >= DeckSize && commons.Count(unit => unit.Type == UnitType.Damage) >= 3,
            $"{FirstArena} needs at least five common units, at least three of them of type Damage, because rivals' decks are drawn from them.");
    }
}

/// <summary>A unit, as authored.</summary>
sealed class Unit
{
    public required UnitRarity Rarity { get; init; }
    public required UnitType Type { get; init; }
    public required UnitTarget Target { get; init; }
    public required string Faction { get; init; }
    public required string Arena { get; init; }
    public bool IsInitial { get; init; }
    public required string Shows { get; init; }
    public required Dictionary<string, UnitStat> Stats { get; init; }
}

sealed class UnitStat
{
    public required float Base { get; init; }
    public string? Grows { get; init; }
    public float[]? Ranks { get; init; }
}

sealed class Growth
{
    public float? LevelFactor { get; init; }
    public float LevelStep { get; init; }
    public required float[] Ranks { get; init; }
    public required float[] ManaLevels { get; init; }

    /// <summary>Rounded values rise by at least 1 per level, so that no upgrade of a low value is without effect.</summary>
    public float GetLevelValue(float value, int level)
    {
        if (LevelFactor is not { } factor)
            return value + (LevelStep * (level - 1));

        var rounded = (float)Math.Round(value * Math.Pow(Math.Round(factor, 4), level - 1), MidpointRounding.AwayFromZero);
        return level == 1 ? rounded : Math.Max(rounded, GetLevelValue(value, level - 1) + 1);
    }

    /// <summary>The gain over the previous mana level.</summary>
    public float GetManaLevelGain(int level) => ManaLevels.ElementAtOrDefault(level - 2) - (level > 2 ? ManaLevels.ElementAtOrDefault(level - 3) : 1);
}
