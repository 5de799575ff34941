using Quorvel.Core;

namespace Quorvel.Data.Tests;

public class PlayerServiceTests
{
    readonly PlayerWorld world = new();
    readonly Application application = new();
    readonly PlayerService service;
    readonly PlayersDataProvider players;

    public PlayerServiceTests()
    {
        var model = new PlayersModel();
        service = new PlayerService(world.Hub, model, application, new KeysAsTexts(), application);
        players = new PlayersDataProvider(model, world.Time);
        service.Initialize();
    }

    [Fact]
    public void Only_battles_against_players_affect_the_win_streak()
    {
        Assert.Equal(1, Finish(BattleResult.Win, BattleType.Pvp));
        Assert.Equal(2, Finish(BattleResult.Win, BattleType.Pvp));
        Assert.Equal(3, Finish(BattleResult.Win, BattleType.Pve));
        Assert.Equal((2, 2), Counters());

        Assert.Equal(3, Finish(BattleResult.Loss, BattleType.Pve));
        Assert.Equal((2, 2), Counters());
        Assert.Equal(3, Finish(BattleResult.Loss, BattleType.Pvp));
        Assert.Equal((2, 0), Counters());
        Assert.Equal(-1, Finish(BattleResult.Win, BattleType.Pvp, "Bot"));
        Assert.Equal((2, 0), Counters());
        Assert.Empty(world.Messages);

        int Finish(BattleResult result, BattleType type, string player = "OFFLINE") =>
            service.UpdateMatchesWonAndWinStreak(new PlayerBattleResult { PlayerId = player, BattleResult = result }, type);

        (long, long) Counters() => (players.GetOwnPlayer().MatchesWon, players.GetOwnPlayer().WinStreak);
    }

    [Fact]
    public void Messages_are_only_sent_for_actual_changes()
    {
        service.ChangeKitchenStage("KitchenStage0");
        Assert.Empty(world.Messages);
        service.ChangeKitchenStage("KitchenStage1");
        service.ChangePortrait(7, changedAt: 0);
        Assert.Equal([new PlayerMessages.ChangeKitchenStage("KitchenStage1"), new PlayerMessages.PlayerUpdatedMessage(players.GetOwnPlayer())], world.Messages);

        service.ChangeLocale(Locale.en_GB);
        Assert.Null(application.Reason);
        service.ChangeLocale(Locale.da_DK);
        Assert.Equal((Locale.da_DK, ReloadReason.LocaleChange), (application.GetLocale(), application.Reason));
    }

    [Fact]
    public void Logging_in_keeps_the_profile_unless_the_server_has_another()
    {
        service.ChangePortrait(7, changedAt: 0);
        service.SetOwnPlayerId(new PlayerId("known"));
        service.SetOwnPlayerId(new PlayerId("known"));
        Assert.Equal(("known", 7), (Assert.Single(players.GetAllPlayers()).PlayerId.Value, players.GetOwnPlayer().PortraitId));

        service.UpdatePlayer(new Player { PlayerId = new PlayerId("better known"), PortraitId = 3 });
        service.SetOwnPlayerId(new PlayerId("better known"));
        Assert.Equal(3, players.GetOwnPlayer().PortraitId);
    }

    sealed class Application : IApplicationService, IUserLocaleSetting
    {
        Locale locale;

        public ReloadReason? Reason { get; private set; }
        public bool IsReloadScheduled { get; set; }

        public void Reload(ReloadReason reason, Action? onReloadComplete = null) => Reason = reason;
        public void SetLocale(Locale newLocale) => locale = newLocale;
        public Locale GetLocale() => locale;

        public string GetAppVersion() => "";
        public int GetVersionCode() => 0;
        public string GetFullVersionString() => "";
        public bool IsNetworkConnected() => false;

        public void OpenStorePage()
        {
        }

        public void ShowRating()
        {
        }
    }
}
