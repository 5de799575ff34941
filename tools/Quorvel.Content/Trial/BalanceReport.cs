using System.Globalization;

namespace Quorvel.Content;

/// <summary>Measures battles between scripted players, and prints the figures for balancing the game.</summary>
/// <param name="cardLevel">The card level at which units, power-ups, spells and habits are measured.</param>
sealed class BalanceReport(GameContent content, int battles, int cardLevel)
{
    const int FewBattles = 20;
    const long AllUnlocked = 5000;

    const int UsualCardLevel = 5;
    const string LevelPrefix = "level";

    public static readonly string[] StartDeck = ["unit_archer", "unit_coldMage", "unit_fireMage", "unit_poisoner", "unit_lightningMage"];

    readonly TrialMatches matches = new(content);

    /// <param name="words">The names of sections or lines, all if there is none; the number of battles played for each line; "level8" for cards of that level.</param>
    public static void Print(GameContent content, string[] words)
    {
        var numbers = words.Where(word => int.TryParse(word, CultureInfo.InvariantCulture, out _)).ToList();
        var levels = words.Where(word => word.StartsWith(LevelPrefix, StringComparison.Ordinal)).ToList();
        var names = words.Except(numbers).Except(levels).ToList();
        var battles = numbers.Count > 0 ? int.Parse(numbers[0], CultureInfo.InvariantCulture) : FewBattles;
        var cardLevel = levels.Count > 0 && int.TryParse(levels[0][LevelPrefix.Length..], CultureInfo.InvariantCulture, out var level)
            ? Math.Clamp(level, 1, content.CardLevels.CriticalDamage.Length)
            : UsualCardLevel;
        var sections = new BalanceReport(content, battles, cardLevel).GetSections();
        if (names.Find(name => !sections.Exists(section => section.Name == name || section.Lines.Exists(line => line.Name == name))) is { } unknown)
            throw new ContentException(
                $"'{unknown}' cannot be measured; choose a section ({string.Join(", ", sections.Select(section => section.Name))}) or one of its lines.");

        Console.WriteLine(Format($"{battles} battles per line: percentages are accurate to within {1 / Math.Sqrt(battles):0%}."));
        foreach (var section in sections)
        {
            var lines = section.Lines.FindAll(line => names.Count == 0 || names.Contains(section.Name) || names.Contains(line.Name));
            if (lines.Count > 0)
                Console.WriteLine($"\n{section.Name,-24}{section.Heading}");
            foreach (var line in lines)
                Console.WriteLine($"{line.Name,-24}{line.Measure()}");
        }
    }

    List<Section> GetSections() =>
    [
        new("battles", "level   beginner   middling    skilled    minutes", [.. GetBattleLines()]),
        new("duels", "level   minutes between equals: percentiles 10, 50 and 90    waves in which they end", [.. GetDuelLines()]),
        new("rival", "level   beginner   middling    skilled    minutes of the middling player, against the game's bot", [.. GetRivalLines()]),
        new(
            "races",
            "races for kills that have a winner     duels won by the winner of a race",
            [.. new[] { 1, 5, 11, 15 }.Select(level => new Line(Format($"racesAtLevel{level}"), () => MeasureRaces(level)))]),
        new(
            "habits",
            "win rate with this habit, against an otherwise equal player",
            [
                new("neverBuysLevels", () => MeasureWins(skill: Skill.Middling with { BuysLevels = false })),
                new("neverRingsTheBell", () => MeasureWins(skill: Skill.Middling with { RingsBell = false })),
                new("mergesOnAFullBoard", () => MeasureWins(skill: Skill.Middling with { MergesEarly = false })),
                new("isABeginner", () => MeasureWins(skill: Skill.Beginner)),
                new("isSkilled", () => MeasureWins(skill: Skill.Skilled)),
            ]),
        new(
            "units",
            "win rate as the fifth card, against the start deck   share of the damage (20% is average)",
            [.. content.Ids.Units.Select(unit => new Line(unit, () => MeasureUnit(unit)))]),
        new(
            "powerups",
            "win rate when always taken if offered, against random choices",
            [.. content.Ids.PowerUps.Select(powerUp => new Line(powerUp, () => MeasureWins(favorite: powerUp)))]),
        new(
            "spells",
            "win rate with the spell, against a rival without it",
            [.. content.Ids.Spells.Select(spell => new Line(spell, () => MeasureWins(spell: spell)))]),
    ];

    IEnumerable<Line> GetBattleLines()
    {
        string[] names = ["", "Hard", "Insane"];
        for (var difficulty = 0; difficulty < names.Length; difficulty++)
        {
            for (var encounter = 1; encounter <= content.Battles.Battles.Count; encounter++)
            {
                var (number, hardness) = (encounter, difficulty);
                var name = Format($"PvELevel{encounter:00}{names[difficulty]}");
                yield return new Line(name, () => MeasureBattle(name, number, hardness));
            }
        }
    }

    /// <summary>The units, card level and trophies that a player has when reaching a battle of the world map.</summary>
    static (string[] Deck, float Level, long Trophies) GetProgress(int encounter, int difficulty)
    {
        // The levels of middling players when they reach each battle. They play 45 minutes a day, and need ten days for the map.
        float[] normal = [1, 1, 1, 1.2f, 1.4f, 1.6f, 1.8f, 2.1f, 2.3f, 2.4f, 2.6f, 3, 3.2f, 3.3f, 3.4f, 3.5f];
        string[] won = ["unit_archer", "unit_sentry", "unit_poisoner", "unit_coldMage", "unit_lightningMage", "unit_fireMage"];
        return difficulty switch
        {
            0 => (encounter < 5 ? won[..(encounter + 1)] : StartDeck, normal[encounter - 1], encounter < 9 ? 100 : 250),
            1 => (StartDeck, 3.7f + (encounter * 0.06f), 500),
            _ => (StartDeck, 4.7f + (encounter * 0.07f), 800),
        };
    }

    string MeasureBattle(string name, int encounter, int difficulty)
    {
        var (deck, level, trophies) = GetProgress(encounter, difficulty);
        var usesPowerUps = difficulty > 0 || encounter > 4;
        var rates = Skill.All.Select(skill => Measure(seed =>
            matches.PlayBattle(name + "MatchConfig", deck, level, trophies, usesPowerUps, skill, seed))).ToList();
        var wins = string.Concat(rates.Select(outcomes => Format($"{GetWins(outcomes),11:0%}")));
        return Format($"{level,5:0.0}{wins}{rates[1].Average(outcome => outcome.Minutes),11:0.0}");
    }

    IEnumerable<Line> GetDuelLines() =>
        new[] { (1, 0), (1, 150), (3, 500), (5, 1000), (8, 2200), (11, 3300), (15, 4800) }.Select(((int Level, int Trophies) player) =>
            new Line(Format($"duelAt{player.Trophies}"), () => MeasureDuel(player.Level, player.Trophies)));

    string MeasureDuel(int level, int trophies)
    {
        var outcomes = Measure(seed => matches.PlayDuel(StartDeck, StartDeck, level, trophies, seed));
        var minutes = outcomes.Select(outcome => outcome.Minutes).Order().ToList();
        var lengths = string.Concat(new[] { 1, 5, 9 }.Select(tenth => Format($"{minutes[minutes.Count * tenth / 10],6:0.0}")));
        var ends = outcomes.GroupBy(outcome => outcome.Waves).OrderBy(wave => wave.Key)
            .Select(wave => Format($"{wave.Key}: {wave.Count() / (double)outcomes.Count:0%}"));
        return $"{level,5}{lengths,-56}{string.Join("  ", ends)}";
    }

    /// <summary>The card levels that the economy gives a player by the time they have these trophies.</summary>
    IEnumerable<Line> GetRivalLines() =>
        new[] { (0, 1f), (60, 1.6f), (150, 2.6f), (300, 3.6f), (450, 4.2f), (700, 5f), (1000, 5.7f), (1350, 6.3f), (2700, 7.2f), (4800, 8f) }
            .Select(((int Trophies, float Level) player) =>
                new Line(Format($"rivalAt{player.Trophies}"), () => MeasureRival(player.Trophies, player.Level)));

    string MeasureRival(long trophies, float level)
    {
        var rates = Skill.All.Select(skill => Measure(seed => matches.PlayAgainstBot(StartDeck, level, trophies, skill, seed))).ToList();
        var wins = string.Concat(rates.Select(outcomes => Format($"{GetWins(outcomes),11:0%}")));
        return Format($"{level,5:0.0}{wins}{rates[1].Average(outcome => outcome.Minutes),11:0.0}");
    }

    string MeasureRaces(int level)
    {
        var races = Measure(seed => matches.PlayDuel(StartDeck, StartDeck, level, AllUnlocked, seed))
            .SelectMany(outcome => outcome.Races.Select(race => (Race: race, outcome.Won))).ToList();
        var decided = races.FindAll(race => race.Race != 0.5f);
        var wins = decided.Select(race => race.Race == 1 ? race.Won : 1 - race.Won).DefaultIfEmpty().Average();
        return Format($"{decided.Count / (double)Math.Max(1, races.Count),4:0%}{wins,39:0%}");
    }

    string MeasureUnit(string unit)
    {
        string[] deck = [.. StartDeck.Where(other => other != unit).Take(4), unit];
        var outcomes = Measure(seed => matches.PlayDuel(deck, StartDeck, cardLevel, 1000, seed));
        var share = outcomes.Average(outcome => outcome.Damage[unit] / Math.Max(1, outcome.Damage.Values.Sum()));
        return Format($"{GetWins(outcomes),4:0%}{share,50:0%}");
    }

    string MeasureWins(string? favorite = null, string? spell = null, Skill? skill = null)
    {
        var outcomes = Measure(seed => matches.PlayDuel(StartDeck, StartDeck, cardLevel, AllUnlocked, seed, favorite, spell, skill));
        return Format($"{GetWins(outcomes),4:0%}");
    }

    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static float GetWins(List<Outcome> outcomes) => outcomes.Average(outcome => outcome.Won);

    List<Outcome> Measure(Func<int, Outcome> play) => [.. Enumerable.Range(0, battles).AsParallel().AsOrdered().Select(play)];

    sealed record Section(string Name, string Heading, List<Line> Lines);

    sealed record Line(string Name, Func<string> Measure);
}
