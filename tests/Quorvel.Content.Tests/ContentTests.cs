using Newtonsoft.Json.Linq;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Records;
using Task = System.Threading.Tasks.Task;

namespace Quorvel.Content.Tests;

public sealed class ContentTests : IDisposable
{
    static readonly string Root = Repository.FindRoot(AppContext.BaseDirectory);

    readonly string copy = Directory.CreateTempSubdirectory("quorvel-content").FullName;

    public void Dispose() => Directory.Delete(copy, recursive: true);

    [Fact]
    public void Content_has_no_faults_and_is_packed()
    {
        var faults = new Faults();
        var content = Repository.LoadContent(Root);
        var assets = new PackedAssets(content, faults);
        PictureCheck.Run(content, Path.Combine(Root, "assets"), faults);
        Assert.Silent(faults.All);
        Assert.Silent(assets.FindDifferences(Path.Combine(Root, "assets")));
    }

    [Fact]
    public async Task Game_accepts_every_record_and_finds_what_it_needs_at_the_start()
    {
        using var log = new LogRecorder();
        var design = await HeadlessGameDesign.Load(File.ReadAllText(Path.Combine(Root, "assets", PackedAssets.GameDesign)));
        Assert.Silent(log.Lines);

        var content = Repository.LoadContent(Root);
        AssertComplete<UnitDefinition>(content.Units.Units.Keys);
        AssertComplete<MonsterDefinition>(content.Monsters.Keys);
        AssertComplete<PowerUpDefinition>(content.PowerUps.Keys);
        AssertComplete<SpellDefinition>(content.Spells.Keys);
        Assert.True(design.Constants?.PlayerNameConstants.PlayerNameMaxLength > 0);

        foreach (var (ladder, step) in new[] { ("arena_ladder", "0"), ("pve_ladder", "0"), ("season_pass_ladder_free", "-1"), ("season_pass_ladder_premium", "-1") })
            Assert.Equal(0, design.Get<LadderDefinition>(ladder).GetStep($"{ladder}_step_{step}").RequiredResourceAmount);
        var firstArena = Assert.IsType<UnlockMilestoneReward>(design.Get<LadderDefinition>("arena_ladder").SortedSteps[0].Rewards[0]);
        Assert.Equal(TimeSpan.FromHours(8), design.Get<ArenaDefinition>(firstArena.MilestoneId).GarrisonData.ProductionVO.ProductionTime);
        Assert.All(
            Enumerable.Range(1, 6), stage => Assert.Equal(stage, design.Get<QuestlineDefinition>($"career_quest_stage_{stage}").Order));
        Assert.True(design.Get<RoomDefinition>("room_trainingRoom").GetRoomLevel(1)!.IsInstantUnlock);
        Assert.Equal(350, design.Get<TrophyEventDefinition>("trophy_event").UnlockTrophyAmount);

        var archer = design.Get<UnitDefinition>("unit_archer");
        Assert.True(archer.GetUnitCardLevel(15).GetVariable("damage", out var damage));
        Assert.True((float)damage > Trial.GetStat("unit_archer", "damage"));
        foreach (var unit in design.GetAll<UnitDefinition>())
        {
            for (var level = 2; level <= unit.GetMaximumCardLevel(); level++)
            {
                Assert.True(
                    unit.GetUnitCardLevel(level).Any(stat => unit.GetUnitCardLevel(level - 1).GetVariable(stat.Key, out var before) && stat.Value > before),
                    $"Level {level} of {unit.DefinitionId} has no effect.");
            }
        }

        void AssertComplete<T>(IEnumerable<string> ids) where T : GameDesignDefinition =>
            Assert.Equal(ids.Order(), design.GetAll<T>().Select(definition => definition.DefinitionId).Order());
    }

    [Fact]
    public void Balance_report_counts_each_race_for_kills_once()
    {
        var outcome = new TrialMatches(Repository.LoadContent(Root)).PlayDuel(BalanceReport.StartDeck, BalanceReport.StartDeck, cardLevel: 5, trophies: 0, seed: 0);

        // Every third wave has one. The duel may end before the last one is decided.
        Assert.InRange(outcome.Races.Count, 1, (int)outcome.Waves / 3);
    }

    /// <summary>Players meet all battles on Normal first, then on Hard, then on Insane.</summary>
    [Fact]
    public void Monster_is_marked_as_new_only_in_its_first_battle()
    {
        var assets = new PackedAssets(Repository.LoadContent(Root), new Faults());
        HashSet<string> met = [];
        foreach (var difficulty in new[] { "", "Hard", "Insane" })
        {
            for (var level = 1; level <= 16; level++)
            {
                var pests = JObject.Parse(assets[$"matches/PvELevel{level:00}{difficulty}MatchConfig.json"]).Descendants().OfType<JObject>()
                    .Where(o => o.ContainsKey("IsNewMonster")).ToLookup(o => (string)o["MonsterId"]!, o => (bool)o["IsNewMonster"]!);
                Assert.All(pests, pest => Assert.Equal(met.Add(pest.Key), pest.First()));
            }
        }
    }

    [Fact]
    public void Missing_drawings_and_colours_of_a_new_hero_are_reported()
    {
        var content = Repository.LoadContent(Root);
        content.Ids.Units.Add("unit_newcomer");
        content.Ids.Stats.Add("bravery");
        content.Units.Units["unit_archer"].Stats.Add("bravery", new UnitStat { Base = 1 });
        // Needs no icon: the check of the units reports the wrong name.
        content.Units.Units["unit_archer"].Stats.Add("misspelt", new UnitStat { Base = 1 });
        var faults = new Faults();
        PictureCheck.Run(content, Path.Combine(Root, "assets"), faults);
        Assert.Equal(
            [
                "sheets/Units/icon_unit_newcomer.svg", "sheets/UnitCards/icon_unit_newcomer.svg",
                "figures/unit_newcomer.svg", "figures/unit_newcomer_ascended.svg", "figures/unit_newcomer_ascended2.svg",
                "sheets/UnitStats/icon_bravery.svg",
                "units/UnitColorDefinitions.json", "views/units/UnitRevealColorDefinitions.json",
            ],
            faults.All.Select(fault => fault.Split("assets/")[1].Split(';')[0].TrimEnd('.')));
    }

    [Theory]
    [InlineData("units.yaml", "grows: damage", "grows: damge", "content/units.yaml: unit_archer: damage cannot grow as 'damge'")]
    [InlineData("units.yaml", "shows: damage", "shows: slowdown", "content/units.yaml: unit_archer: cannot show 'slowdown': no mana level raises it")]
    [InlineData("units.yaml", "rarity: Common", "rarity: Comon", "content/units.yaml(17): 'Comon' must be one of Common, Rare,")]
    [InlineData("units.yaml", "  unit_archer:", "  unit_arcer:", "content/units.yaml: unit_arcer: is not in ids.yaml")]
    [InlineData("monsters.yaml", "health: 0.375", "health: 0.3", "content/monsters.yaml: monster_waspFast: health, speed and mana must be multiples")]
    [InlineData("duels.yaml", "seconds: 48", "seconds: 50", "content/duels.yaml: wave 3: must last 24, 48 or 72 seconds")]
    [InlineData("battles.yaml", "0 mg 6 3", "0 mx 6 3", "content/battles.yaml: Who Is at the Door?: no pest in monsters.yaml has the short name 'mx'")]
    [InlineData("battles.yaml", "2 wa 4 2.5 1", "2 wa 4 2.5 2", "content/battles.yaml: Two Gates: '2 wa 4 2.5 2': board_garden has no path 2")]
    [InlineData("battles.yaml", "playableUnits: [unit_archer]", "playableUnits: [unit_acher]", "content/battles.yaml: Who Is at the Door?: there is no unit unit_acher")]
    [InlineData("battles.yaml", "28, 32, 36]", "28]", "content/battles.yaml: The Hungry Cradle: has too many waves; the rules define health and mana for only 4.")]
    [InlineData("powerUps.yaml", "trophies: 450", "trophies: 460", "content/ladders.yaml: arena: powerUp_curse unlocks at 460 trophies")]
    [InlineData("spells.yaml", "damage_buff: 0.4", "damage: 0.4", "content/spells.yaml: spell_allIn: damage is not read by any graph")]
    [InlineData("ladders.yaml", "  30: unit_archer 10; gold 50", "  30: unit_archer 10; golds 50", "content/ladders.yaml: arena.arena_ladder_step_30: 'golds 50' is not a reward")]
    [InlineData("chests.yaml", "random Legendary 1: 5", "random Legendary 1: 0", "content/chests.yaml: steelChest: 'random Legendary 1' needs a chance")]
    [InlineData("quests.yaml",
        "{ kind: MergeUnits, amount: 25, reward: gold 60 }", "{ kind: MergeUnits, of: gold, amount: 25, reward: gold 60 }",
        "content/quests.yaml: dq_merge: MergeUnits cannot count 'gold'")]
    [InlineData("constants.yaml", "botTrophiesDivisor: ", "botTrophiesDivisor: 0 # ", "content/constants.yaml: botStrategies.botTrophiesDivisor: is used as a divisor")]
    [InlineData("constants.yaml", "tokensPerWin: 10", "tokensPerWin: 0", "content/constants.yaml: pve.tokensPerWin: is used as a divisor")]
    [InlineData("constants.yaml", "winStreak:", "winStreaks:", "content/constants.yaml: winStreak: needs minWonBattlesAmount")]
    [InlineData("arenas.yaml", "win: trophies 30", "win: trophies -1", "content/arenas.yaml: arena_1: 'trophies -1; gold 20")]
    [InlineData("duels.yaml", "bossHealth: 800", "bossHealth: 0", "content/duels.yaml: wave 1: needs a bossHealth")]
    [InlineData("battles.yaml", "0 mg 6 3", "0 mg -6 3", "content/battles.yaml: Who Is at the Door?: '0 mg -6 3': needs at least one pest")]
    [InlineData("resources.yaml", "premium:", "premium:\nruby:", "content/resources.yaml: premium: is empty")]
    [InlineData("units.yaml", "rarity: Common", "rarity:", "content/units.yaml: units.unit_archer.rarity: is empty")]
    [InlineData("rules.yaml", "]+$'", "+$'", "content/rules.yaml: playerName: Invalid pattern '^[")]
    [InlineData("units.yaml", "base: 18", "base: -18", "content/units.yaml: units.unit_archer.stats.damage.base: -18 is less than 0")]
    [InlineData("units.yaml", "venom_interval: { base: 1 }", "venom_interval: { base: 0 }", "content/units.yaml: unit_poisoner: venom_interval must be above 0")]
    [InlineData("units.yaml", "mana_interval: { base: 6 }", "mana_interval: { base: 6000 }", "content/units.yaml: unit_priestess: mana_interval is 6000 seconds")]
    [InlineData("spells.yaml", "cooldown: 40", "cooldown: 40000", "content/spells.yaml: spell_petrify: cooldown is 40000 seconds")]
    [InlineData("battles.yaml", "restDuration: 4", "restDuration: 4000", "content/battles.yaml: rules: restDuration is 4000 seconds")]
    [InlineData("battles.yaml", "0 mg 6 3", "0 mg 6 3000", "content/battles.yaml: Who Is at the Door?: the interval of '0 mg 6 3000' is 3000 seconds")]
    [InlineData("battles.yaml", "2 wa 4 2.5 1", "2 wa 4 2.5 l", "content/battles.yaml: Two Gates: '2 wa 4 2.5 l' is not a group")]
    [InlineData("battles.yaml", "[unit_archer]", "[unit_archr]", "content/battles.yaml: Who Is at the Door?: there is no unit unit_archr")]
    [InlineData("battles.yaml", "[1, 1.2, 1.4]", "[1, 1.2]", "content/battles.yaml: rules: pestFactors needs a factor")]
    [InlineData("battles.yaml", "mana: [20, 22, 25, 28,", "mana: [28,", "content/battles.yaml: Milk Run: has too many waves; the rules")]
    [InlineData("duels.yaml", "bosses: [monster_bossMadLarva]", "bosses: []", "content/duels.yaml: wave 1: needs a boss")]
    [InlineData("chests.yaml", "always: gold 60", "always: oakChest; woodenChest", "content/chests.yaml: woodenChest: woodenChest contains itself")]
    [InlineData("chests.yaml", "random Common 6", "random Comon 6", "content/chests.yaml: woodenChest: 'random Comon 6' is not a reward")]
    [InlineData("ladders.yaml", "seasonMarkerEvery: 5", "seasonMarkerEvery: 0", "content/ladders.yaml: seasonMarkerEvery: must be above 0")]
    [InlineData("ladders.yaml", "days: 3", "days: 259200000", "content/ladders.yaml: trophyEvent: must last 1 to 30 days")]
    [InlineData("rules.yaml", "USERNAME: [3, 14]", "USERNAME: [3]", "content/rules.yaml: USERNAME: needs a minimum and a maximum")]
    [InlineData("resources.yaml", "type: soft_currency", "type: soft_curency", "content/resources.yaml: gold: its type must be one of")]
    [InlineData("resources.yaml", "[pve_ladder]", "[pve_lader]", "content/resources.yaml: pve_tokens: there is no ladder pve_lader")]
    [InlineData("constants.yaml", "criticalHitChance: 0.05", "criticalHitChance: 5", "content/constants.yaml: battleSettings.criticalHitChance: is a chance")]
    [InlineData("quests.yaml", "kind: CollectMana,", "kind: CollectMana, of: unit_archer,", "content/quests.yaml: dq_mana: CollectMana counts everything")]
    [InlineData("quests.yaml", "kind: CollectResource, of: gold,", "kind: CollectResource,", "content/quests.yaml: dq_gold: CollectResource needs a resource")]
    [InlineData("quests.yaml", "target: 4, units: 1", "target: 40, units: 1", "content/quests.yaml: dq_rank: needs a target from 1 to 7")]
    [InlineData("quests.yaml", "target: 4, units: 1", "target: 4", "content/quests.yaml: dq_rank: needs a number of units")]
    [InlineData("quests.yaml", "    dq_play:", "\tdq_play:", "content/quests.yaml(7): is indented with a tab")]
    [InlineData("units.yaml", "2.25, 2.75]", "2.25]", "content/units.yaml: damage: needs a number for each rank")]
    [InlineData("spells.yaml", "stun_duration: 5", "stun_duration: 5000", "content/spells.yaml: spell_petrify: stun_duration is 5000 seconds")]
    [InlineData("constants.yaml", "SpawnInterval: 8", "SpawnInterval: 0", "content/constants.yaml: frenzyModeSettings: miniBossSpawnInterval must be above 0")]
    [InlineData("constants.yaml", "tokensPerWin: 10", "tokensPerWin: 20", "content/constants.yaml: pve.tokensPerWin: must be 10")]
    [InlineData("battles.yaml", "bossHealthFactor: 40", "bossHealthFactor: 0", "content/battles.yaml: rules: bossHealthFactor must be above 0")]
    [InlineData("ladders.yaml", "  - unit_alchemist 2\n", "", "content/ladders.yaml: pve: has 48 steps")]
    [InlineData("rules.yaml", "rank_reward_1:", "rank_reward_l:", "content/rules.yaml: rank_reward_1: is missing")]
    [InlineData("rules.yaml", "steelChest", "steelChest; premium 50", "content/rules.yaml: rank_reward_3: can only have one reward")]
    public void Mistakes_in_the_content_are_reported(string file, string right, string wrong, string expected)
    {
        foreach (var path in Directory.GetFiles(Path.Combine(Root, "content"), "*.yaml"))
            File.Copy(path, Path.Combine(copy, Path.GetFileName(path)));
        var text = File.ReadAllText(Path.Combine(copy, file));
        var slip = text.IndexOf(right, StringComparison.Ordinal);
        Assert.True(slip >= 0, $"{file} no longer contains '{right}'.");
        File.WriteAllText(Path.Combine(copy, file), text[..slip] + wrong + text[(slip + right.Length)..]);

        var faults = new Faults();
        IEnumerable<string> found;
        try
        {
            _ = new PackedAssets(new GameContent(copy, Path.Combine(Root, "assets", "battle", "board")), faults);
            found = faults.All;
        }
        catch (ContentException exception)
        {
            found = [exception.Message];
        }

        Assert.Contains(found, fault => fault.StartsWith(expected, StringComparison.Ordinal));
    }
}
