using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Content;

sealed class CardLevelsFile
{
    public const string File = "cardLevels.yaml";

    public required Dictionary<UnitRarity, long[]> Cards { get; init; }
    public required long[] Gold { get; init; }
    public required Dictionary<UnitRarity, double> GoldFactors { get; init; }
    public required double[] CriticalDamage { get; init; }
    public required Dictionary<UnitRarity, double> CriticalDamageFactors { get; init; }

    public void Pack(ContentPack pack)
    {
        CheckLength(nameof(Gold), Gold);
        CheckLength(nameof(CriticalDamage), CriticalDamage);
        foreach (var rarity in Enum.GetValues<UnitRarity>())
        {
            var place = pack.At(File, rarity.ToString());
            if (!Cards.TryGetValue(rarity, out var cards) || !GoldFactors.ContainsKey(rarity) || !CriticalDamageFactors.ContainsKey(rarity))
            {
                place.Fault("needs cards, a goldFactor and a criticalDamageFactor.");
                continue;
            }

            CheckLength(rarity.ToString(), cards);
            var levels = Math.Min(cards.Length, Math.Min(Gold.Length, CriticalDamage.Length));
            pack.Add(new UnitEconomyDefinitionDto
            {
                Id = "economy_" + rarity.ToString().ToLowerInvariant(),
                Rarity = rarity,
                CardLevels = [.. Enumerable.Range(0, levels).Select(i => new UnitEconomyCardLevelDto
                {
                    CardLevel = i + 1,
                    CardCosts = cards[i],
                    GoldCosts = RoundPrice(Gold[i] * GoldFactors[rarity]),
                    // Whole percents, because screens show no fractions: a hero that adds 1.25% would promise 1% and often add 2%.
                    CriticalDamageFactorIncrease = (float)Math.Round((decimal)(CriticalDamage[i] * CriticalDamageFactors[rarity]), 2, MidpointRounding.AwayFromZero),
                })],
            });
        }

        // Screens show 3750 as 3.7K, which would be less than the hero costs.
        static long RoundPrice(double gold) => gold < 1000 ? (long)gold : (long)Math.Round(gold / 100, MidpointRounding.AwayFromZero) * 100;

        void CheckLength<T>(string entry, T[] levels) => pack.At(File, entry).Expect(
            levels.Length == UnitsFile.MaxCardLevel && levels.Order().SequenceEqual(levels),
            $"needs {UnitsFile.MaxCardLevel} numbers, none smaller than the previous one.");
    }
}
