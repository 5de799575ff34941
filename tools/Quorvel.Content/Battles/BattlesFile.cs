using System.Globalization;
using Newtonsoft.Json.Linq;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>The battles of the world map, and the configuration of all duels.</summary>
sealed class BattlesFile
{
    public const string File = "battles.yaml";

    public const int Encounters = 16;

    // Groups of one or two have the same size on all difficulties.
    const int SmallestGrowingGroup = 3;

    static readonly string[] Difficulties = ["", "Hard", "Insane"];

    readonly HashSet<string> metMonsters = [];

    public required BattleRules Rules { get; init; }
    public required List<Battle> Battles { get; init; }

    /// <summary>Creates the assets of all battles, by name.</summary>
    public Dictionary<string, JObject> CreateConfigs(ContentPack pack)
    {
        pack.At(File, "battles").Expect(Battles.Count == Encounters, $"the map has room for exactly {Encounters} battles.");
        Rules.Check(pack.At(File, "rules"));
        var configs = new Dictionary<string, JObject> { ["PvPMatchConfig"] = CreateDuelConfig(pack) };
        for (var i = 0; i < Battles.Count; i++)
            Check(pack, Battles[i], pack.At(File, Battles[i].Name));

        // In the order in which the player reaches them, to find out which monsters are new. Some first appear on Hard.
        for (var difficulty = 0; difficulty < Difficulties.Length; difficulty++)
        {
            for (var i = 0; i < Battles.Count; i++)
            {
                var name = string.Create(CultureInfo.InvariantCulture, $"PvELevel{i + 1:00}{Difficulties[difficulty]}MatchConfig");
                configs.Add(name, CreateConfig(pack, Battles[i], difficulty, pack.At(File, Battles[i].Name)));
            }
        }

        return configs;
    }

    void Check(ContentPack pack, Battle battle, Place place)
    {
        place.Expect(pack.Content.Boards.ContainsKey(battle.Board), $"there is no board {battle.Board}.");
        foreach (var unit in battle.PlayableUnits)
            place.Expect(pack.Ids.Units.Contains(unit), $"there is no unit {unit}.");
        place.Expect(
            battle.Health.Length == Difficulties.Length && battle.Health.All(health => health > 0),
            "needs a health value above 0 for each of Normal, Hard and Insane.");
        var wavesWithRules = Math.Min(Rules.HealthFactors.Length, Rules.Mana.Length);
        place.Expect(
            battle.Waves.Count <= wavesWithRules,
            $"has too many waves; the rules define health and mana for only {wavesWithRules}.");
        place.Expect(
            battle.Bosses.Count is 0 || battle.Bosses.Count == Difficulties.Length, "needs bosses for Normal, Hard and Insane, or none at all.");
        place.Expect(battle.Tutorial is null || Enum.TryParse<TutorialKeys>(battle.Tutorial, out _), $"there is no tutorial {battle.Tutorial}.");
    }

    static JObject CreateDuelConfig(ContentPack pack)
    {
        var duels = pack.Content.Duels.Config;
        var place = pack.At(DuelsFile.File, "config");
        place.Expect(pack.Content.Boards.ContainsKey(duels.Board), $"there is no board {duels.Board}.");
        place.Expect(Enum.TryParse<TutorialKeys>(duels.Tutorial, out _), $"there is no tutorial {duels.Tutorial}.");

        // Slots are assigned at random in duels, so ranges would only be unfair.
        return new JObject
        {
            ["$type"] = "MatchConfig",
            ["IsPveBattle"] = false,
            ["UseUnitRange"] = false,
            ["BattlefieldOwn"] = "@" + duels.Board,
            ["BattlefieldOther"] = "@" + duels.Board,
            ["TutorialKey"] = duels.Tutorial,
        };
    }

    JObject CreateConfig(ContentPack pack, Battle battle, int difficulty, Place place)
    {
        var config = new JObject { ["$type"] = "MatchConfig", ["IsPveBattle"] = true, ["UseUnitRange"] = true };
        if (difficulty == 0)
        {
            if (battle.PlayableUnits.Count > 0)
                config["PlayableUnits"] = new JArray(battle.PlayableUnits);
            if (battle.Tutorial is not null)
                config["TutorialKey"] = battle.Tutorial;
            config["ActivateObjectives"] = battle.ActivateObjectives;
        }

        config["Objectives"] = new JArray(CreateObjective(pack, battle.Objective, place));
        config["BattlefieldOwn"] = "@" + battle.Board;
        config["BattlefieldOther"] = "@" + battle.Board;
        config["Waves"] = new JArray(battle.Waves.Select((_, wave) => CreateWave(pack, battle, wave, difficulty, place)));
        return config;
    }

    JObject CreateWave(ContentPack pack, Battle battle, int wave, int difficulty, Place place)
    {
        var health = battle.Health.ElementAtOrDefault(difficulty);
        var mana = Rules.Mana.ElementAtOrDefault(wave);
        var bosses = wave == battle.Waves.Count - 1 && battle.Bosses.Count > difficulty ? battle.Bosses[difficulty] : [];
        Monster.CheckBosses(pack, bosses, place);
        var warmup = wave == 0 ? Rules.FirstWarmup : Rules.Warmup;
        return new JObject
        {
            ["BaseMana"] = mana,
            ["BaseBossHitPoints"] = health * Rules.BossHealthFactor,
            ["PossibleBosses"] = new JArray(bosses.Select(CreateMonster)),
            ["Monsters"] = new JArray(battle.Waves[wave].Split(';', StringSplitOptions.TrimEntries)
                .Select(group => CreateSpawn(pack, battle, group, GetHealth(health, wave), difficulty, place))
                .OfType<JObject>()),
            ["Warmup"] = new JObject
            {
                ["StartDelay"] = warmup.StartDelay,
                ["SkippableDuration"] = warmup.Skippable,
                ["SkipManaReward"] = warmup.Skippable > 0 ? Rules.SkipMana + (Rules.SkipManaFactor * mana) : 0,
            },
            ["RestDuration"] = Rules.RestDuration,

            // A boss appears even if other monsters are still walking.
            ["WaitForAllMonstersDead"] = bosses.Count == 0,
        };
    }

    int GetHealth(int health, int wave) =>
        (int)Math.Round(health * Math.Round((double)Rules.HealthFactors.ElementAtOrDefault(wave), 4), MidpointRounding.AwayFromZero);

    /// <summary>Reads a group such as "12 mf 4 1.5 1": from second 12 on, four Magflies, one every 1.5 seconds, on path 1.</summary>
    JObject? CreateSpawn(
        ContentPack pack, Battle battle, string group, int health, int difficulty, Place place)
    {
        var parts = group.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var path = 0;
        if (parts.Length is not (4 or 5)
            || !int.TryParse(parts[0], CultureInfo.InvariantCulture, out var second)
            || !int.TryParse(parts[2], CultureInfo.InvariantCulture, out var amount)
            || !float.TryParse(parts[3], CultureInfo.InvariantCulture, out var interval)
            || (parts.Length > 4 && !int.TryParse(parts[4], CultureInfo.InvariantCulture, out path)))
        {
            place.Fault($"'{group}' is not a group of pests; expected something like '12 mf 4 1.5'.");
            return null;
        }

        place.Expect(second >= 0 && amount > 0 && interval >= 0 && path >= 0, $"'{group}': needs at least one pest and no negative numbers.");
        place.ExpectSeconds($"the start of '{group}'", second);
        place.ExpectSeconds($"the interval of '{group}'", interval);
        place.Expect(
            pack.Content.Boards.GetValueOrDefault(battle.Board)?.Paths.Count > path, $"'{group}': {battle.Board} has no path {path}.");
        if (Monster.Find(pack, parts[1], place) is not { } pest)
            return null;

        place.Expect(health * pest.Monster.Health >= 1, $"{pest.Id} would already be dead when it appears; increase the health.");
        return new JObject
        {
            ["SecondsSinceStart"] = second,
            ["MonsterInfo"] = CreateMonster(pest.Id),
            ["MonsterAmount"] = amount < SmallestGrowingGroup ? amount : (int)Math.Round(
                amount * (double)Rules.PestFactors.ElementAtOrDefault(difficulty), MidpointRounding.AwayFromZero),
            ["SecondsBetweenMonsters"] = interval,
            ["BaseHealth"] = health,
            ["PathId"] = path,
        };
    }

    /// <summary>A monster is new if the player has met it in no battle before.</summary>
    JObject CreateMonster(string id) => new()
    {
        ["MonsterId"] = id,
        ["IsNewMonster"] = metMonsters.Add(id),
    };

    static JObject CreateObjective(ContentPack pack, Objective objective, Place place)
    {
        var isCategory = Enum.TryParse<MonsterCategory>(objective.Of, out _);
        var known = objective.Kind switch
        {
            "KillMonsters" => objective.Of is null || isCategory || pack.Ids.Monsters.Contains(objective.Of),
            "SpawnUnits" => objective.Of is null || pack.Ids.Units.Contains(objective.Of),
            "MergeUnits" or "SellUnits" or "Survive" => objective.Of is null,
            _ => false,
        };
        place.Expect(
            known,
            objective.Of is null
                ? $"there is no objective '{objective.Kind}'."
                : $"there is no objective '{objective.Kind}' that counts {objective.Of}.");

        place.Expect(objective is { Amount: > 0, Mana: >= 0 }, "its objective needs an amount above 0, and its mana must not be negative.");
        var json = new JObject
        {
            ["$type"] = objective.Kind switch
            {
                "KillMonsters" => nameof(KillMonstersObjective),
                "SpawnUnits" => nameof(SpawnUnitObjective),
                "SellUnits" => nameof(SellUnitsObjective),
                "Survive" => nameof(SurviveSecondsObjective),
                _ => nameof(MergeUnitsObjective),
            },
            ["RequiredAmount"] = objective.Amount,
            ["ManaReward"] = objective.Mana,
        };
        if (objective.Of is not null)
            json[objective.Kind == "SpawnUnits" ? "UnitId" : isCategory ? "MonsterCategory" : "MonsterId"] = objective.Of;
        return json;
    }
}

/// <summary>A battle of the world map, as authored.</summary>
sealed class Battle
{
    public required string Name { get; init; }
    public required string Board { get; init; }
    public required Objective Objective { get; init; }
    public string? Tutorial { get; init; }
    public List<string> PlayableUnits { get; init; } = [];
    public bool ActivateObjectives { get; init; } = true;
    public required int[] Health { get; init; }
    public required List<string> Waves { get; init; }
    public List<List<string>> Bosses { get; init; } = [];
}

sealed class Objective
{
    public required string Kind { get; init; }
    public string? Of { get; init; }
    public required int Amount { get; init; }
    public required int Mana { get; init; }
}

sealed class BattleRules
{
    public required float[] HealthFactors { get; init; }
    public required int[] Mana { get; init; }
    public required int BossHealthFactor { get; init; }
    public required float[] PestFactors { get; init; }
    public required Warmup FirstWarmup { get; init; }
    public required Warmup Warmup { get; init; }
    public required int SkipMana { get; init; }
    public required int SkipManaFactor { get; init; }
    public required float RestDuration { get; init; }

    public void Check(Place place)
    {
        place.Expect(PestFactors.Length == 3 && PestFactors.All(factor => factor >= 1), "pestFactors needs a factor of at least 1 for Normal, Hard and Insane.");
        place.Expect(BossHealthFactor > 0, "bossHealthFactor must be above 0; otherwise, bosses would already be dead when they appear.");
        place.ExpectSeconds("firstWarmup.startDelay", FirstWarmup.StartDelay);
        place.ExpectSeconds("firstWarmup.skippable", FirstWarmup.Skippable);
        place.ExpectSeconds("warmup.startDelay", Warmup.StartDelay);
        place.ExpectSeconds("warmup.skippable", Warmup.Skippable);
        place.ExpectSeconds("restDuration", RestDuration);
    }
}

sealed class Warmup
{
    public required float StartDelay { get; init; }
    public float Skippable { get; init; }
}
