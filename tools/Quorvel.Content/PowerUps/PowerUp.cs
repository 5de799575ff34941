using Quorvel.Records;

namespace Quorvel.Content;

/// <summary>A power-up, as authored.</summary>
sealed class PowerUp
{
    public const string File = "powerUps.yaml";

    // The fractions that descriptions show correctly as percentages. Others lose a percent to rounding.
    static readonly float[] WholePercents = [0.05f, 0.1f, 0.15f, 0.2f, 0.25f, 0.3f, 0.4f, 0.5f, 0.6f, 0.75f, 0.8f, 1, 1.5f];

    public required long Trophies { get; init; }

    /// <summary>If negative, it is always available.</summary>
    public int UnlockWave { get; init; } = -1;

    public bool IsOneTime { get; init; }
    public bool IsPvE { get; init; }
    public required string Variable { get; init; }
    public required float[] Levels { get; init; }

    public static void Pack(ContentPack pack)
    {
        var powerUps = new Described<PowerUp>(pack.Faults, File, pack.Ids.PowerUps, pack.Content.PowerUps).Entries;
        foreach (var (id, powerUp) in powerUps)
        {
            var place = pack.At(File, id);
            place.Expect(pack.Ids.Stats.Contains(powerUp.Variable), $"{powerUp.Variable} is not one of the stats in {Ids.File}.");
            place.Expect(powerUp.Levels.Length > 0, "needs at least one level.");
            place.Expect(!powerUp.IsOneTime || powerUp.Levels.Length == 1, "works only once and therefore must have exactly one level.");
            foreach (var level in powerUp.Levels)
                place.Expect(
                    level > 0 && (level % 1 == 0 || WholePercents.Contains(level)), $"{level} cannot be shown as a whole percentage.");

            pack.Add(new PowerUpDefinitionDto
            {
                Id = id,
                TrophiesUnlock = powerUp.Trophies,
                UnlockWave = powerUp.UnlockWave,
                IsTemporary = powerUp.IsOneTime,
                IsPvE = powerUp.IsPvE,
                Levels = [.. powerUp.Levels.Select((value, index) => new PowerUpLevelDto
                {
                    Level = index + 1,
                    Variables = [new GameDesignVariableDefinitionDto { Name = powerUp.Variable, Value = value }],
                })],
            });
        }

        var fromTheStart = powerUps.Where(powerUp => powerUp.Value is { Trophies: 0, UnlockWave: < 2 }).ToList();
        pack.At(File, "all").Expect(
            fromTheStart.Count >= 6 && fromTheStart.Count(powerUp => powerUp.Value.IsPvE) >= 3,
            "at least six power-ups must be available with 0 trophies from the first wave on, at least three of them in PvE: each offer shows three, and chosen ones run out.");
    }
}
