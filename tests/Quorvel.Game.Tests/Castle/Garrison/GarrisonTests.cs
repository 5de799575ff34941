using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Garrison;
using Quorvel.Productions;

namespace Quorvel.Tests.Garrison;

/// <summary>The first arena produces 40 gold and 12 elixir per hour here, and 0.5 cards with a 50% drop chance, for up to eight hours.</summary>
public sealed class GarrisonTests : MainScene
{
    public GarrisonTests()
    {
        var arena = Resolve<IGameDefinitionDataProvider>().Get<ArenaDefinition>("arena_1");
        var production = new GarrisonProductionVO(TimeSpan.FromHours(8));
        foreach (var made in arena.GarrisonData.ProductionVO.RewardProductions)
            production.Add(made.Reward is ResourceReward reward ? made with { GenerationRate = reward.Resource.DefinitionId == "gold" ? 40 : 12 } : made);
        Change(arena, production);
    }

    static void Change(ArenaDefinition arena, GarrisonProductionVO production) =>
        arena.Update(arena.Name, arena.Level, arena.WinResources, arena.LossResources, arena.GarrisonData with { ProductionVO = production });

    static IGarrisonService Garrison => Resolve<IGarrisonService>();
    static IGarrisonDataProvider Data => Resolve<IGarrisonDataProvider>();

    static void Later(double hours)
    {
        var time = Resolve<IDateTimeProvider>();
        time.SetCurrentServerTime(time.UtcNow.AddHours(hours));
    }

    string Produced => string.Join(", ", Garrison.GetCurrentProducedRewards().Select(reward => reward switch
    {
        ResourceReward resource => $"{resource.Amount} {resource.Resource.DefinitionId}",
        _ => "cards",
    }));

    static long Gold => Resolve<IResourcesDataProvider>().GetResourceAmount("gold");

    [Theory]
    [InlineData(-3, "")]
    [InlineData(0.02, "")]
    [InlineData(2.0001, "80 gold, 24 elixir")]
    [InlineData(4.0001, "160 gold, 48 elixir")]
    public void Production_grows_with_time(double hours, string produced)
    {
        Later(hours);
        Assert.Equal(produced, Produced.Replace(", cards", ""));
        Assert.False(Data.IsStashFull());
    }

    [Fact]
    public void Full_piles_stop_growing_and_pay_once()
    {
        Later(8);
        Assert.True(Data.IsStashFull());
        string full = Produced;
        Later(100);
        Assert.Equal(full, Produced);
        Assert.StartsWith("320 gold, 96 elixir", full);

        long before = Gold;
        Garrison.CollectProduction(null);
        Garrison.CollectProduction(null);
        Assert.Equal(before + 320, Gold);
        Assert.Equal("", Produced);
        Assert.False(Data.IsStashFull());
        Later(0.5001);
        Assert.Equal("20 gold, 6 elixir", Produced);
    }

    [Fact]
    public void Collecting_a_new_hero_reveals_it()
    {
        var definitions = Resolve<IGameDefinitionDataProvider>();
        var cards = new GarrisonProductionVO(TimeSpan.FromHours(8));
        cards.Add(new(new ResourceReward(definitions.Get<ResourceDefinition>("unit_banner"), 1, new("unit_banner", "", "")), 1, 1));
        Change(definitions.Get<ArenaDefinition>("arena_1"), cards);
        Later(8);

        Game.Do(() => Garrison.CollectProduction(null));
        Game.Step(1);
        Assert.NotNull(Game.Touch.Find("UnitRevealPopup"));
    }

    [Fact]
    public void Produced_rewards_stay_when_more_are_added()
    {
        var arena = Resolve<IGameDefinitionDataProvider>().Get<ArenaDefinition>("arena_1");
        var lucky = new GarrisonProductionVO(TimeSpan.FromHours(8));
        var gold = arena.GarrisonData.ProductionVO.RewardProductions[0].Reward;
        lucky.Add(new(gold, 90, 0.5f));
        lucky.Add(new(gold, 90, 0));
        Change(arena, lucky);

        long last = 0;
        for (int hour = 1; hour <= 8; hour++)
        {
            Later(1);
            long kept = Assert.IsType<ResourceReward>(Assert.Single(Garrison.GetCurrentProducedRewards())).Amount;
            Assert.InRange(kept, last + 20, last + 70);
            last = kept;
        }
    }

    [Fact]
    public void Collecting_requires_the_time_to_produce_five_coins() => Assert.Equal(TimeSpan.FromMinutes(7.5), Data.GetMinProductionTime());

    [Fact]
    public void Later_arenas_add_units_and_rewards()
    {
        var definitions = Resolve<IGameDefinitionDataProvider>();
        ArenaDefinition first = definitions.Get<ArenaDefinition>("arena_1"), second = definitions.Get<ArenaDefinition>("arena_2");
        Assert.Equal(["unit_coldMage"], Data.GetUnitUnlocks(second, first).Select(unit => unit.DefinitionId));
        Assert.Empty(Data.GetUnitUnlocks(first, first));

        var unlocks = Data.GetProductionUnlocks();
        Assert.Equal(
            (1, 2, 6),
            (LevelOf("gold"), LevelOf("wood"), LevelOf("premium")));
        int LevelOf(string resource) =>
            unlocks.First(unlock => unlock.Key.Reward is ResourceReward reward && reward.Resource.DefinitionId == resource).Value;
    }

    [Theory]
    [InlineData(0.5f, 1f, 2f, "0.5 every 2\u00A0h")]
    [InlineData(3f, 0.25f, 1f, "3/h (25% chance)")]
    [InlineData(40f, 1f, 1f, "40/h")]
    public void Production_rates_are_formatted_with_interval_and_drop_chance(float rate, float chance, float hours, string told) =>
        Assert.Equal(told, Data.GetProductionRateText(rate, chance, hours));
}
