using System.Globalization;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

sealed class DuelsFile
{
    public const string File = "duels.yaml";

    /// <summary>The total health of a wave's monsters must fit into 32 bits.</summary>
    const long MaxHealthOfWave = 2_000_000_000;

    const int HealthSteps = 3;

    public required DuelConfig Config { get; init; }
    public required List<DuelWave> Waves { get; init; }

    public void Pack(ContentPack pack)
    {
        for (var i = 0; i < Waves.Count; i++)
            pack.Add(Convert(Waves[i], i + 1, pack));
    }

    static WaveDefinitionDto Convert(DuelWave wave, int index, ContentPack pack)
    {
        const int Parts = WaveDefinition.WaveEventBracketCount;
        var place = pack.At(File, string.Create(CultureInfo.InvariantCulture, $"wave {index}"));
        place.Expect(wave.Seconds is 24 or 48 or 72, "must last 24, 48 or 72 seconds, because its parts last whole seconds.");
        place.Expect(wave.Health.Length == HealthSteps && wave.Health[0] > 0, "needs three health values above 0.");
        place.Expect(wave.BossHealth > 0, "needs a bossHealth above 0; otherwise, its boss would already be dead when it appears.");
        place.Expect(wave.Mana > 0, "needs a mana value above 0.");
        place.Expect(wave.Frenzy is null or { Kills: > 0 }, "its frenzy is won by kills and needs a number of them above 0.");
        place.Expect(
            wave.Frenzy is null || (wave.Frenzy.From >= 0 && wave.Frenzy.From <= wave.Frenzy.To && wave.Frenzy.To < Parts),
            $"its frenzy must not end before it begins; the last part is {Parts - 1}.");
        place.Expect(wave.Bosses.Count > 0, "needs a boss.");
        Monster.CheckBosses(pack, wave.Bosses, place);

        var pests = wave.Pests.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(pest => Monster.Find(pack, pest, place)).OfType<(string Id, Monster Monster)>().ToList();
        var health = 0L;
        var increments = new List<WaveIncrementDto>();
        for (var part = 0; part < Parts && pests.Count > 0; part++)
        {
            var (id, monster) = pests[part % pests.Count];
            var baseHealth = wave.Health.ElementAtOrDefault(part * HealthSteps / Parts);
            place.Expect(baseHealth * monster.Health >= 1, $"{id} would already be dead when it appears; increase the health.");
            health += (long)(baseHealth * monster.Health);
            increments.Add(new WaveIncrementDto
            {
                Increment = part,
                OriginalSpawnId = id,
                MonsterBaseHitPoints = baseHealth,
                IsFrenzyMode = wave.Frenzy is { } frenzy && part >= frenzy.From && part <= frenzy.To,
            });
        }

        place.Expect(health < MaxHealthOfWave, $"its pests have {health} health in total, which must be less than {MaxHealthOfWave}.");
        return new WaveDefinitionDto
        {
            Id = string.Create(CultureInfo.InvariantCulture, $"wave_pvp_{index}"),
            WaveIndex = index,
            Duration = wave.Seconds,
            BaseMana = wave.Mana,
            BossBaseHitPoints = wave.BossHealth,
            Bosses = wave.Bosses,
            FrenzyModeRequiredKills = wave.Frenzy?.Kills ?? 0,
            Increments = increments,
        };
    }
}

sealed class DuelConfig
{
    public required string Board { get; init; }
    public required string Tutorial { get; init; }
}

sealed class DuelWave
{
    public required int Seconds { get; init; }
    public required int Mana { get; init; }
    public required int[] Health { get; init; }
    public required string Pests { get; init; }
    public required int BossHealth { get; init; }
    public required List<string> Bosses { get; init; }
    public Frenzy? Frenzy { get; init; }
}

/// <summary>The parts of a wave in which both players compete for kills.</summary>
sealed class Frenzy
{
    public required int From { get; init; }
    public required int To { get; init; }
    public required int Kills { get; init; }
}
