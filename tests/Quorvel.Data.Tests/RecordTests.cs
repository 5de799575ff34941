namespace Quorvel.Data.Tests;

public class RecordTests
{
    class GoldDto : NakamaDto;
    sealed class MuchGoldDto : GoldDto;

    sealed class Handler(Action<GoldDto> take) : BaseProtoHandler<GoldDto>
    {
        protected override void Handle(GoldDto message, bool isSocketPush) => take(message);
    }

    static ProtoHandlerService CreateService(params IProtoHandler[] handlers) => new(new Lazy<IReadOnlyList<IProtoHandler>>(handlers));

    [Fact]
    public async Task A_record_reaches_the_latest_handler_of_exactly_its_class()
    {
        using var log = new LogRecorder();
        List<GoldDto> taken = [];
        var records = CreateService(
            new Handler(_ => Assert.Fail("An earlier handler was asked.")), new VoidProtoHandler(), new Handler(taken.Add));

        var gold = new GoldDto();
        await records.Handle(gold, isSocketPush: false, warnIfNotHandled: true);
        await records.Handle(new VoidProtoResponse(), isSocketPush: false, warnIfNotHandled: true);
        await records.Handle(new MuchGoldDto(), isSocketPush: false, warnIfNotHandled: false);
        Assert.Silent(log.Lines);
        await records.Handle(new MuchGoldDto(), isSocketPush: false, warnIfNotHandled: true);

        Assert.Equal([gold], taken);
        Assert.Equal(["Warning GameNetwork_Network: Unhandled Message Type: MuchGoldDto"], log.Lines);
    }

    [Fact]
    public async Task A_handlers_exception_is_propagated_to_the_caller()
    {
        var records = CreateService(new Handler(_ => throw new InvalidOperationException("no room")));
        var handling = records.Handle(new GoldDto(), isSocketPush: false, warnIfNotHandled: true);
        Assert.Equal("no room", (await Assert.ThrowsAsync<InvalidOperationException>(() => handling)).Message);
    }

    [Fact]
    public async Task If_the_handlers_cannot_be_created_every_record_throws()
    {
        var records = new ProtoHandlerService(new Lazy<IReadOnlyList<IProtoHandler>>(() => throw new InvalidOperationException("no database")));
        for (var i = 0; i < 2; i++)
        {
            var handling = records.Handle(new GoldDto(), isSocketPush: false, warnIfNotHandled: true);
            Assert.Equal("no database", (await Assert.ThrowsAsync<InvalidOperationException>(() => handling)).Message);
        }
    }

    [Theory]
    [InlineData(ErrorType.Unknown, false, true)]
    [InlineData(ErrorType.NotFound, true, true)]
    [InlineData(ErrorType.ClientOutOfDate, true, false)]
    public void Server_errors_are_shown_unless_they_have_their_own_screen(ErrorType type, bool isExpected, bool isShown)
    {
        using var log = new LogRecorder();
        var world = new PlayerWorld();
        Assert.Equal(isExpected, new GameExceptionService(world.Hub).Handle(new GameExceptionWrapper("shop", type, "sold out", null, "t1")));

        var message = Assert.Single(world.Messages);
        Assert.Equal(isShown, message is GameExceptionMessages.GameExceptionMessage { ErrorMessage: "\nMessage: 'sold out'", Stacktrace: "" });
        Assert.Equal(isShown, log.Lines.Contains($"Error GameNetwork_Network: An Error happened for call: 'shop' ErrorType: '{type}'"));
    }

    [Theory]
    [InlineData("127.0.0.1", "http")]
    [InlineData("localhost", "http")]
    [InlineData("game.example.org", "https")]
    public void Only_local_servers_are_accessed_without_encryption(string host, string scheme) =>
        Assert.Equal(scheme, NetworkModel.GetGameServerScheme(host));
}
