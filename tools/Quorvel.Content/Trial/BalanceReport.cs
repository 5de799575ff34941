using System.Globalization;

namespace Quorvel.Content;

/// <summary>Measures the battles with scripted players and prints what designers tune by.</summary>
sealed class BalanceReport(GameContent content, int battles)
{
    const long AllUnlocked = 5000;

    static readonly string[] StartDeck = ["unit_archer", "unit_coldMage", "unit_fireMage", "unit_poisoner", "unit_lightningMage"];

    readonly TrialMatches matches = new(content);

    /// <param name="words">What to measure, all without a word, and how many battles of each kind.</param>
    public static void Print(GameContent content, string[] words)
    {
        const int FewBattles = 20;

        var number = words.Select(word => int.TryParse(word, CultureInfo.InvariantCulture, out var given) ? given : 0).Append(0).Max();
        var report = new BalanceReport(content, number > 0 ? number : FewBattles);
        var all = !words.Any(word => word is "battles" or "duels" or "units" or "powerups");
        if (all || words.Contains("battles"))
            report.PrintBattles();
        if (all || words.Contains("duels"))
            report.PrintDuels();
        if (all || words.Contains("units"))
            report.PrintUnits();
        if (all || words.Contains("powerups"))
            report.PrintPowerUps();
    }

    /// <summary>Who fights on the world map: the units won until then, the cards' level, and the trophies of that time.</summary>
    static (string[] Deck, float Level, long Trophies) GetProgress(int encounter, int difficulty)
    {
        // Measured by the economy: from the first evening to the second month.
        float[] normal = [1, 1, 1, 1, 1.5f, 2, 2, 2.5f, 2.5f, 3, 3, 3, 3.5f, 3.5f, 4, 4];
        string[] won = ["unit_archer", "unit_sentry", "unit_poisoner", "unit_coldMage", "unit_lightningMage", "unit_fireMage"];
        return difficulty switch
        {
            0 => (encounter < 5 ? won[..(encounter + 1)] : StartDeck, normal[encounter - 1], encounter < 9 ? 150 : 400),
            1 => (StartDeck, 4 + (encounter * 0.16f), 700),
            _ => (StartDeck, 6.5f + (encounter * 0.16f), 1500),
        };
    }

    public void PrintBattles()
    {
        Console.WriteLine("battle           level     beginner     middling      skilled      minutes");
        string[] names = ["", "Hard", "Insane"];
        for (var difficulty = 0; difficulty < names.Length; difficulty++)
        {
            for (var encounter = 1; encounter <= content.Battles.Battles.Count; encounter++)
            {
                var config = string.Create(CultureInfo.InvariantCulture, $"PvELevel{encounter:00}{names[difficulty]}MatchConfig");
                var (deck, level, trophies) = GetProgress(encounter, difficulty);
                var rates = Skill.All.Select(skill => Measure(seed =>
                    matches.PlayBattle(config, deck, level, trophies, difficulty > 0 || encounter > 4, skill, seed))).ToList();
                var wins = string.Concat(rates.Select(outcomes => Format($"{GetWins(outcomes),13:0%}")));
                var minutes = rates[1].Average(outcome => outcome.Minutes);
                Console.WriteLine(Format($"{encounter,2} {names[difficulty],-11}{level,9:0.0}{wins}{minutes,13:0.0}"));
            }
        }
    }

    public void PrintDuels()
    {
        Console.WriteLine("\nduels of equals     minutes: shortest tenth, median, longest tenth     waves");
        foreach (var (level, trophies) in new[] { (1f, 0L), (1f, 150L), (3f, 500L), (5f, 1000L), (8f, 2200L), (11f, 3300L), (15f, 4800L) })
        {
            var outcomes = Measure(seed => matches.PlayDuel(StartDeck, StartDeck, level, trophies, Skill.Middling, Skill.Middling, seed));
            var minutes = outcomes.Select(outcome => outcome.Minutes).Order().ToList();
            var lengths = string.Concat(new[] { 1, 5, 9 }.Select(tenth => Format($"{minutes[minutes.Count * tenth / 10],6:0.0}")));
            var waves = outcomes.Average(outcome => outcome.Waves);
            Console.WriteLine(Format($"level {level,2}, {trophies,4} trophies  {lengths}{waves,28:0.0}"));
        }
    }

    public void PrintUnits()
    {
        Console.WriteLine("\nunit as the fifth card, against the starting deck     won     share of the damage (a fifth is par)");
        foreach (var unit in content.Ids.Units)
        {
            string[] deck = [.. StartDeck.Where(other => other != unit).Take(4), unit];
            var outcomes = Measure(seed => matches.PlayDuel(deck, StartDeck, 5, 1000, Skill.Middling, Skill.Middling, seed));
            var share = outcomes.Average(outcome => outcome.Damage[unit] / Math.Max(1, outcome.Damage.Values.Sum()));
            Console.WriteLine(Format($"{unit,-25} {GetWins(outcomes),31:0%} {share,12:0%}"));
        }
    }

    public void PrintPowerUps()
    {
        Console.WriteLine("\npower-up, taken whenever it is offered, against chance     won");
        foreach (var powerUp in content.Ids.PowerUps)
        {
            var outcomes = Measure(seed =>
                matches.PlayDuel(StartDeck, StartDeck, 5, AllUnlocked, Skill.Middling, Skill.Middling, seed, powerUp));
            Console.WriteLine(Format($"{powerUp,-25} {GetWins(outcomes),36:0%}"));
        }
    }

    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static double GetWins(List<Outcome> outcomes) => outcomes.Average(outcome => outcome.IsWon ? 1.0 : 0);

    List<Outcome> Measure(Func<int, Outcome> play) => [.. Enumerable.Range(1, battles).AsParallel().AsOrdered().Select(play)];
}
