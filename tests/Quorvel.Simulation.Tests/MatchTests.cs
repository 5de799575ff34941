namespace Quorvel.Simulation.Tests;

/// <summary>The setup of a match: its players, rules, random numbers and prices.</summary>
public class MatchTests
{
    [Fact]
    public void Rules_depend_on_the_number_of_players()
    {
        var alone = new TestBattle(againstBot: false).Context;
        Assert.True(alone is { IsPvEBattle: true, IsBotMatch: false, IsTruePvpMatch: false, UseSmartMerge: false, UseFiniteWaves: true });
        Assert.Throws<InvalidOperationException>(() => alone.GetOpponentId());

        var against = new TestBattle().Context;
        Assert.True(against is { IsPvEBattle: false, IsBotMatch: true, IsTruePvpMatch: false, UseSmartMerge: true, UseFiniteWaves: false });
        Assert.Equal(TestBattle.Bot, against.GetOpponentId());
    }

    [Fact]
    public void Random_salt_depends_on_the_players_and_their_progress_but_not_on_their_order()
    {
        MatchPlayer Player(string id, long progress) =>
            new(new PlayerId(id), id, 0, [], new HeroData("", 0, 0, 0, 1), [], [], progress, 1, 0);
        MatchContext Context(params MatchPlayer[] players) => new(players[0], players, waves: [], MatchRules.Duel);

        Assert.Equal(0x418632AF, Context(Player("abc", 5)).RandomSalt);
        var context = Context(Player("b", 1), Player("a", 2));
        Assert.Equal(Context(Player("a", 2), Player("b", 1)).RandomSalt, context.RandomSalt);
        Assert.Equal(["a", "b"], context.Players.Select(player => player.Id.Value));

        var player = new PlayerId("a");
        Assert.Equal(PseudoRandom.MergeSeeds(context.RandomSalt, player, 7u, -3, 9).Seed, context.GetSeed(player, 7, -3, 9));
        Assert.Equal(PseudoRandom.MergeSeeds(context.RandomSalt, player, 7u, -1).Seed, context.GetSeed(player, EntityId.Invalid, 7));
        Assert.Equal(context.RandomSalt, context.GetSeed(0));
    }

    [Fact]
    public void Only_GetIntInRange_for_a_player_includes_the_range_in_the_seed()
    {
        var battle = new TestBattle();
        var ticks = Enumerable.Range(0, 50).Select(tick => (uint)tick).ToList();

        Assert.All(ticks, tick => Assert.Equal(battle.Random.GetLongInRange(tick, 0, 100), battle.Random.GetIntInRange(tick, 0, 100)));
        Assert.Contains(ticks, tick =>
            battle.Random.GetLongInRange(TestBattle.Own, tick, 0, 100) != battle.Random.GetIntInRange(TestBattle.Own, tick, 0, 100));
        Assert.All(ticks, tick => Assert.InRange((double)battle.Random.GetFix64(TestBattle.Own, tick), 0, 1));
    }

    [Theory]
    [InlineData(100, new[] { 50, 50, 58, 67, 75, 83, 91, 100, 100 })]
    [InlineData(10, new[] { 5, 5, 5, 6, 7, 8, 9, 10, 10 })]
    [InlineData(20, new[] { 10, 10, 11, 13, 15, 16, 18, 20, 20 })]
    public void Unit_refund_is_half_the_price_and_rises_with_the_rank(int price, int[] returnsByRank)
    {
        var economy = new BattleDataProvider(new BattleModel());
        Assert.Equal(returnsByRank, Enumerable.Range(0, 9).Select(rank => economy.GetUnitSellReturn(price, rank)));
    }

    [Fact]
    public void Units_and_power_ups_become_more_expensive()
    {
        var economy = new BattleDataProvider(new BattleModel());
        Assert.Equal([10, 20, 100], new[] { 0, 1, 9 }.Select(economy.GetUnitSpawnManaCost));
        Assert.Throws<ArgumentOutOfRangeException>(() => economy.GetUnitSpawnManaCost(-1));
        Assert.Equal([100, 200, 400, 700], Enumerable.Range(1, 4).Select(economy.GetManaPowerUpCost));
    }

    [Fact]
    public void Wave_zero_is_empty_and_waves_after_the_last_repeat_it()
    {
        var wave = new WaveDefinition("1");
        wave.Update(1, 5, 300, ["boss"], 25, [new SpawnMonstersWaveEvent(2, new MonsterDefinition("m"), 10, 1, 3, 1)], new WarmupConfig(1, 2, 3), 16, true);
        var model = new BattleSimulationModel();
        model.SetupWaves([wave]);

        Assert.Equal([90u, 600u, 600u], new[] { 0u, 1u, 9u }.Select(model.GetWaveDurationInTicks));
        Assert.Equal([0, 300, 300], new[] { 0u, 1u, 9u }.Select(model.GetBossBaseHealth));
        Assert.True(!model.HasSpawnsOnPath(0, 1) && !model.HasSpawnsOnPath(1, 0) && model.HasSpawnsOnPath(1, 1));
        Assert.Equal(default, model.GetWaveWarmupConfig(0));
        Assert.Equal(5, model.GetWaveValue(7, "baseMana"));
        Assert.Throws<NotImplementedException>(() => model.GetWaveValue(1, "mana"));
        Assert.Equal(300u, (uint)Math.Round(1 / (double)model.GetMonsterBaseSpeed(8)));
    }

    sealed class Handicap : IMatchCustomBalancingValues
    {
        public MonsterBalancingOverride? GetMonsterOverride(string monsterId) => monsterId == "boss" ? new(3, 2, 1) : null;
        public Fix64? GetUnitValueMultiplier(string unitId, int mergeRank, string valueName) => mergeRank == 3 ? 2 : null;
    }

    [Fact]
    public void Balancing_values_apply_card_level_rank_power_up_and_battle_changes_in_order()
    {
        var balancing = new TestBattle(useUnitRange: true, customBalancingValues: new Handicap()).Balancing;

        Assert.Equal(10, balancing.GetUnitValue("damage", "archer", 1, 1, 1));
        Assert.Equal(20, balancing.GetUnitValue("damage", "archer", 1, 2, 1));
        Assert.Equal(25, balancing.GetUnitValue("damage", "archer", 1, 2, 3));
        Assert.Equal(70, balancing.GetUnitValue("damage", "archer", 1, 3, 3));
        Assert.Equal(Fix64.MaxValue, balancing.GetUnitValue("attack_range", "archer", 1, 1, 1));

        Assert.Equal([3, 1], new[] { "boss", "monster_regular" }.Select(id => balancing.GetMonsterValue("hitPointFactor", id)));
        Assert.Equal([2, 1], new[] { "boss", "monster_regular" }.Select(id => balancing.GetMonsterValue("speedFactor", id)));
        Assert.Throws<NotImplementedException>(() => balancing.GetMonsterValue("armour", "boss"));
    }
}
