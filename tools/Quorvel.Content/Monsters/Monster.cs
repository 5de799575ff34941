using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

/// <summary>A monster, as authored.</summary>
sealed class Monster
{
    public const string File = "monsters.yaml";

    /// <summary>The number that monsters' graphs read to damage a player.</summary>
    public const string HeartDamage = "heart_damage";

    // The battle calculates with binary fractions, which represent eighths exactly.
    const float Grain = 0.125f;

    public required MonsterCategory Category { get; init; }
    public required float Health { get; init; }
    public required float Speed { get; init; }
    public required float Mana { get; init; }
    public required int Experience { get; init; }
    public required int Hearts { get; init; }

    /// <summary>The abbreviation used in lists of waves.</summary>
    public string? Short { get; init; }

    public static void Pack(ContentPack pack)
    {
        foreach (var (id, monster) in new Described<Monster>(pack.Faults, File, pack.Ids.Monsters, pack.Content.Monsters).Entries)
        {
            var place = pack.At(File, id);
            place.Expect(
                new[] { monster.Health, monster.Speed, monster.Mana }.All(factor => factor > 0 && factor % Grain == 0),
                $"health, speed and mana must be multiples of {Grain} above 0; battles cannot calculate exactly with other numbers.");
            place.Expect(monster.Hearts > 0, "must cost the player at least one heart.");
            pack.Add(new MonsterDefinitionDto
            {
                Id = id,
                Category = monster.Category,
                HitPointFactor = monster.Health,
                SpeedFactor = monster.Speed,
                ManaFactor = monster.Mana,
                Experience = monster.Experience,
                Variables = [new GameDesignVariableDefinitionDto { Name = HeartDamage, Value = monster.Hearts }],
            });
        }

        foreach (var group in pack.Content.Monsters.Where(monster => monster.Value.Short is not null).GroupBy(monster => monster.Value.Short))
            pack.At(File, group.First().Key).Expect(group.Count() == 1, $"its short name '{group.Key}' is also used by {group.Last().Key}.");
    }

    /// <summary>Finds a monster by the abbreviation used in lists of waves.</summary>
    public static (string Id, Monster Monster)? Find(ContentPack pack, string shortName, Place place)
    {
        foreach (var (id, monster) in pack.Content.Monsters)
        {
            if (monster.Short == shortName)
                return (id, monster);
        }

        place.Fault($"no pest in {File} has the short name '{shortName}'.");
        return null;
    }

    public static void CheckBosses(ContentPack pack, IEnumerable<string> bosses, Place place)
    {
        foreach (var boss in bosses)
            place.Expect(pack.Content.Monsters.GetValueOrDefault(boss)?.Category == MonsterCategory.Boss, $"{boss} is not a boss in {File}.");
    }
}
