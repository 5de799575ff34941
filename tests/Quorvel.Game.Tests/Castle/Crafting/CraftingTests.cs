using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Productions;
using Quorvel.Spells;

namespace Quorvel.Tests.Crafting;

/// <summary>Stone Broth takes ten minutes, 20 elixir and 10 wood.</summary>
public sealed class CraftingTests : MainScene
{
    static ICraftingService Crafting => Resolve<ICraftingService>();
    static ICraftingDataProvider Pot => Resolve<ICraftingDataProvider>();
    static SpellDefinition Broth => Spell("spell_petrify");

    public CraftingTests()
    {
        Own("elixir", 1000);
        Own("wood", 1000);
        Own("premium", 1000);
    }

    static SpellDefinition Spell(string id) => Resolve<IGameDefinitionDataProvider>().Get<SpellDefinition>(id);

    static void Own(string resource, long amount) => Resolve<IResourceService>().UpdateResource(
        new ResourceVO(Resolve<IGameDefinitionDataProvider>().Get<ResourceDefinition>(resource), amount));

    static void Later(double minutes)
    {
        var time = Resolve<IDateTimeProvider>();
        time.SetCurrentServerTime(time.UtcNow.AddMinutes(minutes));
    }

    /// <summary>Spells done and queued, minutes left, and what the player owns: elixir and copies of the Broth.</summary>
    void Expect((long Done, long Total) amount, double minutesLeft, long elixir, long stock)
    {
        Assert.Equal(amount, Pot.GetCurrentCraftingAmount());
        Assert.Equal(minutesLeft, Pot.GetRemainingCraftingTime().Remaining.TotalMinutes, 0.02);
        Assert.Equal(elixir, Resolve<IResourcesDataProvider>().GetResourceAmount("elixir"));
        Assert.Equal(stock, Resolve<ISpellDataProvider>().GetAvailableAmount(Broth));
    }

    [Fact]
    public void Copies_are_done_one_after_the_other_and_collected_in_between()
    {
        Crafting.StartCrafting(Broth, 3);
        Expect((0, 3), 30, elixir: 940, stock: 0);
        Later(25);
        Expect((2, 3), 5, elixir: 940, stock: 0);

        Crafting.CollectCraftingResult(null);
        Expect((0, 1), 5, elixir: 940, stock: 2);
        Crafting.StartCrafting(Broth, 1);
        Expect((0, 2), 15, elixir: 920, stock: 2);

        // Two taps in one frame: the second finds nothing.
        Later(15.1);
        Crafting.CollectCraftingResult(null);
        Crafting.CollectCraftingResult(null);
        Expect((0, 0), 0, elixir: 920, stock: 4);
        Assert.False(Pot.IsCraftingInProgress);
        Assert.Single(Game.Errors, error => error.Contains("No crafting in progress"));
    }

    [Fact]
    public void What_is_added_to_a_pot_that_has_long_been_done_begins_now()
    {
        Crafting.StartCrafting(Broth, 3);
        Later(90);
        Crafting.StartCrafting(Broth, 2);
        Expect((3, 5), 20, elixir: 900, stock: 0);
        Later(10.1);
        Expect((4, 5), 9.9, elixir: 900, stock: 0);
    }

    [Theory]
    [InlineData(3, 0, 1, 2, 960)]
    [InlineData(3, 0, 3, 0, 980)]
    [InlineData(1, 0, 1, 0, 980)]
    [InlineData(3, 25, 1, 2, 940)]
    [InlineData(4, 15, 3, 1, 960)]
    // The player thought about it until the second one was done.
    [InlineData(3, 15, 3, 1, 960)]
    [InlineData(3, 31, 3, 3, 940)]
    public void Ingredients_come_back_but_not_those_in_the_pot(long queued, double minutes, long removed, long left, long elixir)
    {
        Crafting.StartCrafting(Broth, queued);
        Later(minutes);
        long done = Pot.GetCurrentCraftingAmount().Done;
        Crafting.RemoveFromQueue(removed, null);

        Assert.Equal((done, left), Pot.GetCurrentCraftingAmount());
        Assert.Equal(elixir, Resolve<IResourcesDataProvider>().GetResourceAmount("elixir"));
        Assert.Equal(left > 0, Pot.IsCraftingInProgress);
    }

    [Fact]
    public void A_clock_that_was_put_back_takes_nothing_from_the_pot()
    {
        Crafting.StartCrafting(Broth, 3);
        Later(-120);
        Expect((0, 3), 30, elixir: 940, stock: 0);
        Crafting.RemoveFromQueue(1, null);
        Expect((0, 2), 20, elixir: 960, stock: 0);
    }

    [Fact]
    public void Gems_finish_the_whole_queue_once()
    {
        Resolve<Quorvel.Tutorials.ITutorialService>().SetTutorialFinished(Simulation.TutorialKeys.CraftingRoomTutorial, true);
        Crafting.StartCrafting(Broth, 2);
        Later(10);
        long price = Pot.GetInstantCollectPremiumAmount();
        Assert.Equal(10, price);

        Crafting.InstantFinishAndCollectCraftingResult(price, null);
        Crafting.InstantFinishAndCollectCraftingResult(price, null);
        Expect((0, 0), 0, elixir: 960, stock: 2);
        Assert.Equal(990, Resolve<IResourcesDataProvider>().GetResourceAmount("premium"));
    }

    [Fact]
    public void Another_spell_has_to_wait_and_costs_nothing()
    {
        Crafting.StartCrafting(Broth, 1);
        Crafting.StartCrafting(Spell("spell_miniBoss"), 1);
        Expect((0, 1), 10, elixir: 980, stock: 0);
        Assert.Equal(Broth, Pot.GetCurrentCraftingResult());
        Assert.Single(Game.Errors, error => error.Contains("A different crafting already in progress"));
    }
}
