using System.Numerics;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Rooms;

namespace Quorvel.Tests.Ladders;

public sealed class LadderTests : MainScene, IMailBoxHandler
{
    public string MailBoxId => "room_crafting";

    static void Add(string resource, long amount) => Resolve<IResourceService>().ModifyResource(resource, amount);

    static void Claim(string ladder) =>
        Resolve<IMessageHubService>().Publish(new LadderMessages.RequestLadderStepClaimMessage(ladder, Vector3.Zero));

    [Fact]
    public void Steps_are_claimed_one_by_one_and_cost_nothing()
    {
        var ladder = Resolve<IPveLadderDataProvider>();
        var units = Resolve<IUnitsDataProvider>();
        Add("pve_tokens", 30);
        Assert.True(ladder.IsPvpUnlockable());

        foreach (string unit in (string[])["unit_poisoner", "unit_coldMage", "unit_lightningMage"])
        {
            Assert.False(ladder.IsPvpUnlocked());
            Assert.True(ladder.HasUnclaimedRewards());
            Claim("pve_ladder");
            Assert.True(units.HasUnit(unit));
        }
        Assert.True(ladder.IsPvpJustUnlocked());
        Assert.Equal((30, false), (ladder.GetCurrentProgress(), ladder.HasUnclaimedRewards()));
        Assert.Silent(Game.Errors);

        Claim("pve_ladder");
        Assert.Equal("pve_ladder_step_3", ladder.GetLadderProgress().LastClaimedStep!.Id);
        Assert.Single(Game.Errors);
    }

    /// <summary>A chest shows the currency that comes with it on a card.</summary>
    [Theory]
    [InlineData(10, "gold"), InlineData(320, null)]
    public void Currency_flies_to_its_counter_unless_it_comes_with_a_chest(long tokens, string? flying)
    {
        var ladder = Resolve<IPveLadderDataProvider>();
        Resolve<IPveLadderService>().UpdateCurrentClaimedStep(ladder.GetLadderSteps().Find(step => step.RequiredResourceAmount == tokens)!.PreviousStep!);
        Add("pve_tokens", tokens);
        string? flown = null;
        Resolve<IMessageHubService>().Subscribe<ResourceMessages.ResourceUpdatedMessage>(message => flown = message.Origin is null ? flown : message.Resource.DefinitionId, this);
        Claim("pve_ladder");
        Assert.Equal(flying, flown);
    }

    [Theory]
    [InlineData(15, 0), InlineData(16, 1), InlineData(31, 1), InlineData(32, 2), InlineData(48, 2)]
    public void Difficulty_rises_with_every_sixteen_claimed_wins(int claimedWins, int difficulty)
    {
        var ladder = Resolve<IPveLadderDataProvider>();
        Resolve<IPveLadderService>().UpdateCurrentClaimedStep(ladder.GetLadderSteps()[claimedWins]);

        Assert.Equal(difficulty, ladder.GetCurrentDifficulty());
        Assert.Equal(difficulty * 160, ladder.GetCurrentDifficultyTokenOffset());
    }

    [Fact]
    public void Ladders_take_over_resources_loaded_before_startup_completes()
    {
        Resolve<IResourceService>().ModifyResource("trophies", 70, publishResourceUpdatedMessage: false);
        Assert.Equal(0, Resolve<IArenaLadderDataProvider>().GetCurrentProgress());
        Resolve<IMessageHubService>().Publish(new StatupCompleteMessage());
        Assert.Equal(70, Resolve<IArenaLadderDataProvider>().GetCurrentProgress());
    }

    [Fact]
    public void The_arena_ladder_contains_everything_that_trophies_unlock()
    {
        var ladder = Resolve<IArenaLadderDataProvider>();
        var steps = ladder.GetLadderSteps();
        var definitions = Resolve<IGameDefinitionDataProvider>();

        Assert.Equal(steps.OrderBy(step => step.RequiredResourceAmount), steps);
        Assert.Equal(Enumerable.Range(0, steps.Count), steps.Select(step => step.LadderIndex));
        foreach (var spell in definitions.GetAll<SpellDefinition>())
            Assert.Contains(steps, step => step.RequiredResourceAmount == spell.UnlockTrophies
                && step.Rewards.OfType<UnlockSpellReward>().Any(reward => reward.SpellDefinition == spell));
        // Unlocks must not replace the arenas.
        Assert.Equal(definitions.GetAll<ArenaDefinition>().Count(), steps.Count(ladder.IsArena));
    }

    [Fact]
    public void Arenas_and_rooms_stay_unlocked_when_trophies_are_lost()
    {
        var ladder = Resolve<IArenaLadderDataProvider>();
        var rooms = Resolve<IRoomsDataProvider>();
        var mails = Resolve<IMailBoxService>();
        Game.Step(1);

        Add("trophies", 99);
        Assert.False(rooms.IsRoomUnlocked("room_crafting"));
        Add("trophies", 1);
        Assert.True(rooms.IsRoomUnlocked("room_crafting"));
        Add("trophies", -50);
        Add("trophies", 60);

        Assert.Equal(["room_crafting"], mails.CollectMails<RoomUnlockedMail>(this).Select(mail => mail.RoomDefinition.DefinitionId));
        Assert.Equal((2, 110, 110), (ladder.GetMaxProgressArena().Level, ladder.GetCurrentProgress(), ladder.GetLadderProgress().MaxProgress));
        Assert.True(Resolve<IUnitsDataProvider>().GetUnlockedUnits().Count > 0);
    }
}
