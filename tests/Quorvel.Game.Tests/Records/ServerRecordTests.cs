using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Localization;
using Quorvel.Records;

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
    public void All_that_a_server_lists_replaces_what_was_there()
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
    public void Of_later_changes_only_an_answer_about_real_money_counts(string resource, bool isSocketPush, long owned)
    {
        Take(new InventoryUpdateDto { Entries = [Entry(new ResourceDefinitionDto { Id = resource }, 9)] }, isSocketPush);

        Assert.Equal(owned, Resolve<IResourcesDataProvider>().GetResourceAmount(resource));
    }

    [Fact]
    public void A_profile_is_taken_over_whole_or_not_at_all()
    {
        Take(new PlayerDto { Id = PlayerService.OFFLINE_PLAYER_ID, DisplayName = "Ladle", RandomSeed = "-9007199254740993", WinStreak = 4 });
        Assert.Throws<FormatException>(() => Take(new PlayerDto { Id = PlayerService.OFFLINE_PLAYER_ID, DisplayName = "Spoon", RandomSeed = "soup" }));

        var player = Resolve<IPlayersDataProvider>().GetOwnPlayer();
        Assert.Equal(("Ladle", -9007199254740993, 4), (player.DisplayName, player.RandomSeed, player.WinStreak));
    }

    [Theory]
    [InlineData(LocaKeys.Base.Generic.ErrorTooLong, PlayerNameError.TemporaryUnavailable, PlayerNameError.TooLong, PlayerNameError.Duplicate)]
    [InlineData(LocaKeys.Base.Generic.ErrorUnavailable, PlayerNameError.TemporaryUnavailable)]
    [InlineData(LocaKeys.Base.Generic.ErrorUnavailable)]
    public void A_refused_name_tells_what_the_player_can_do(string text, params PlayerNameError[] errors)
    {
        string? told = null;
        Resolve<IMessageHubService>().Subscribe<PlayerMessages.ChangeDisplayNameResponseReceived>(message => told = message.ErrorMessage, this);

        Take(new ChangeDisplayNameResponse { Errors = [.. errors] });

        Assert.Equal(Loca.GetText(text), told);
    }
}
