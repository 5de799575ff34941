using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Records;
using Quorvel.SeasonPass;

namespace Quorvel.Tests.Records;

public sealed class ServerRecordTests : MainScene
{
    void Take(NakamaMessage record, bool isSocketPush = false)
    {
        Task taking = null!;
        Game.Do(() => taking = Resolve<ProtoHandlerService>().Handle(record, isSocketPush, warnIfNotHandled: true));
        Game.RunUntil(() => taking.IsCompleted, maxSeconds: 5);
        taking.GetAwaiter().GetResult();
    }

    static InventoryEntryDto Entry(NakamaDto definition, long amount) => new() { Definition = DataMapper.Pack(definition), Amount = amount };

    [Fact]
    public void An_inventory_record_replaces_the_players_amounts()
    {
        var resources = Resolve<IResourcesDataProvider>();
        Resolve<IResourceService>().ModifyResource("gold", 500);

        Take(new InventoryDto
        {
            Entries =
            [
                Entry(new UnitDto(), 1),
                Entry(new ResourceDefinitionDto { Id = "gold" }, 70),
                Entry(new SpellDefinitionDto { Id = "spell_petrify" }, 2),
            ],
        });

        Assert.Equal((70, 2), (resources.GetResourceAmount("gold"), Resolve<IInventoryDataProvider>().GetEntry("spell_petrify").Amount));
        Assert.Contains("UnitDto", Assert.Single(Game.Errors));
    }

    [Theory]
    [InlineData("premium", false, 9)]
    [InlineData("premium", true, 0)]
    [InlineData("gold", false, 0)]
    public void Inventory_updates_only_change_the_premium_currency_and_only_in_responses(string resource, bool isSocketPush, long owned)
    {
        Take(new InventoryUpdateDto { Entries = [Entry(new ResourceDefinitionDto { Id = resource }, 9)] }, isSocketPush);

        Assert.Equal(owned, Resolve<IResourcesDataProvider>().GetResourceAmount(resource));
    }

    [Fact]
    public void A_profile_record_is_applied_completely_or_not_at_all()
    {
        Take(new PlayerDto { Id = PlayerService.OFFLINE_PLAYER_ID, DisplayName = "Ladle", RandomSeed = "-9007199254740993", WinStreak = 4 });
        Assert.Throws<FormatException>(() => Take(new PlayerDto { Id = PlayerService.OFFLINE_PLAYER_ID, DisplayName = "Spoon", RandomSeed = "soup" }));

        var player = Resolve<IPlayersDataProvider>().GetOwnPlayer();
        Assert.Equal(("Ladle", -9007199254740993, 4), (player.DisplayName, player.RandomSeed, player.WinStreak));
    }

    [Fact]
    public void Both_season_pass_ladders_share_their_maximum()
    {
        Take(new LadderProgressDto { LadderId = LadderIds.SeasonPassFree, CurrentClaimedStepId = "season_pass_ladder_free_step_0", MaxProgress = 45 });

        var pass = Resolve<ISeasonPassLadderDataProvider>();
        Assert.Equal((45, 45), (pass.GetFreeLadderProgress().MaxProgress, pass.GetPremiumLadderProgress().MaxProgress));
        Assert.Equal(0, Resolve<IArenaLadderDataProvider>().GetLadderProgress().MaxProgress);
    }

    [Theory]
    [InlineData(LocaKeys.Base.Generic.ErrorTooLong, PlayerNameError.TemporaryUnavailable, PlayerNameError.TooLong, PlayerNameError.Duplicate)]
    [InlineData(LocaKeys.Base.Generic.ErrorUnavailable, PlayerNameError.TemporaryUnavailable)]
    [InlineData(LocaKeys.Base.Generic.ErrorUnavailable)]
    public void A_rejected_name_shows_what_the_player_can_do_about_it(string text, params PlayerNameError[] errors)
    {
        string? told = null;
        Resolve<IMessageHubService>().Subscribe<PlayerMessages.ChangeDisplayNameResponseReceived>(message => told = message.ErrorMessage, this);

        Take(new ChangeDisplayNameResponse { Errors = [.. errors] });

        Assert.Equal(Loca.GetText(text), told);
    }
}
