using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Productions;
using Quorvel.Spells;

namespace Quorvel.Tests.Crafting;

/// <summary>Uses the spell "Stone Broth", which takes ten minutes, 20 elixir and 10 wood.</summary>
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

    /// <summary>Checks the finished and queued copies, the minutes left, and the player's elixir and copies of the spell.</summary>
    void Expect((long Done, long Total) amount, double minutesLeft, long elixir, long stock)
    {
        Assert.Equal(amount, Pot.GetCurrentCraftingAmount());
        Assert.Equal(minutesLeft, Pot.GetRemainingCraftingTime().Remaining.TotalMinutes, 0.02);
        Assert.Equal(elixir, Resolve<IResourcesDataProvider>().GetResourceAmount("elixir"));
        Assert.Equal(stock, Resolve<ISpellDataProvider>().GetAvailableAmount(Broth));
    }

    [Fact]
    public void Copies_finish_one_by_one_and_can_be_collected_in_between()
    {
        Crafting.StartCrafting(Broth, 3);
        Expect((0, 3), 30, elixir: 940, stock: 0);
        Later(25);
        Expect((2, 3), 5, elixir: 940, stock: 0);

        Crafting.CollectCraftingResult(null);
        Expect((0, 1), 5, elixir: 940, stock: 2);
        Crafting.StartCrafting(Broth, 1);
        Expect((0, 2), 15, elixir: 920, stock: 2);

        // Two taps in one frame: the second one has nothing to collect.
        Later(15.1);
        Crafting.CollectCraftingResult(null);
        Crafting.CollectCraftingResult(null);
        Expect((0, 0), 0, elixir: 920, stock: 4);
        Assert.False(Pot.IsCraftingInProgress);
        Assert.Single(Game.Errors, error => error.Contains("No crafting in progress"));
    }

    [Fact]
    public void Copies_added_to_a_finished_queue_start_now()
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
    // Another copy was finished while the player was asked for confirmation.
    [InlineData(3, 15, 3, 1, 960)]
    [InlineData(3, 31, 3, 3, 940)]
    public void Removed_copies_are_refunded_except_for_the_one_in_progress(long queued, double minutes, long removed, long left, long elixir)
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
    public void Setting_the_clock_back_does_not_change_the_queue()
    {
        Crafting.StartCrafting(Broth, 3);
        Later(-120);
        Expect((0, 3), 30, elixir: 940, stock: 0);
        Crafting.RemoveFromQueue(1, null);
        Expect((0, 2), 20, elixir: 960, stock: 0);
    }

    [Fact]
    public void Finishing_with_gems_completes_the_whole_queue_and_is_charged_once()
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
    public void A_different_spell_is_rejected_without_charge_while_one_is_crafted()
    {
        Crafting.StartCrafting(Broth, 1);
        Crafting.StartCrafting(Spell("spell_miniBoss"), 1);
        Expect((0, 1), 10, elixir: 980, stock: 0);
        Assert.Equal(Broth, Pot.GetCurrentCraftingResult());
        Assert.Single(Game.Errors, error => error.Contains("A different crafting already in progress"));
    }
}
