using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

/// <summary>A spell, as authored.</summary>
sealed class Spell
{
    public const string File = "spells.yaml";

    // Saves distinguish spells from other items by this prefix.
    const string IdPrefix = "spell";

    public required SpellRarity Rarity { get; init; }
    public required int Trophies { get; init; }

    /// <summary>If negative, it is always available.</summary>
    public int UnlockWave { get; init; } = -1;

    public bool IsBossPhaseOnly { get; init; }
    public required int Cooldown { get; init; }

    /// <summary>The numbers that its graph reads.</summary>
    public Dictionary<string, float> Variables { get; init; } = [];

    public required Recipe Recipe { get; init; }

    public static void Pack(ContentPack pack)
    {
        foreach (var (id, spell) in new Described<Spell>(pack.Faults, File, pack.Ids.Spells, pack.Content.Spells).Entries)
        {
            var place = pack.At(File, id);
            place.Expect(
                id.StartsWith(IdPrefix, StringComparison.Ordinal),
                $"its id must begin with '{IdPrefix}'; otherwise, players lose the spell when they restart the game.");
            place.Expect(spell.Recipe.Minutes > 0, "needs a brewing time above 0 minutes.");
            place.Expect(spell.Cooldown > 0, "needs a cooldown above 0.");
            place.ExpectSeconds("cooldown", spell.Cooldown, 600);
            foreach (var (variable, value) in spell.Variables)
            {
                place.Expect(pack.Ids.Stats.Contains(variable), $"{variable} is not one of the stats in {Ids.File}.");
                place.CheckTime(variable, value);
            }

            var costs = pack.Rewards.ReadResources(spell.Recipe.Costs, place);
            place.Expect(costs.Count is > 0 and <= 4 && costs.TrueForAll(cost => cost.Amount > 0), "must cost one to four resources, with amounts above 0.");
            pack.Add(new SpellDefinitionDto
            {
                Id = id,
                Rarity = spell.Rarity,
                Cooldown = spell.Cooldown,
                UnlockWave = spell.UnlockWave,
                IsBossPhaseOnly = spell.IsBossPhaseOnly,
                UnlockTrophies = spell.Trophies,
                Variables = [.. spell.Variables.Select(variable => new GameDesignVariableDefinitionDto { Name = variable.Key, Value = variable.Value })],
                Recipe = new RecipeComponentDto { Duration = TimeSpan.FromMinutes(spell.Recipe.Minutes), Costs = costs },
            });
        }
    }
}

sealed class Recipe
{
    public required int Minutes { get; init; }
    public required string Costs { get; init; }
}
