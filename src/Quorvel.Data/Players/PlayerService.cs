using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Changes the local player, unless a method says otherwise. Counters and flags change without a message.</summary>
public interface IPlayerService
{
    /// <summary>Stores the record of any player.</summary>
    void UpdatePlayer(Player player);

    /// <summary>Changes the local player's ID to the one used by a game server. The server's data about the player arrives later, as a record.</summary>
    void SetOwnPlayerId(PlayerId playerId);

    Task ChangeDisplayName(string newName, long changedAt);

    void ChangePortrait(int portraitId, long changedAt);

    /// <summary>Restarts the game in another language.</summary>
    Task ChangeLocale(Locale locale);

    /// <summary>A no-op without a game server, as only that has accounts.</summary>
    void ResendEmailConfirmationMail();

    void ChangeKitchenStage(string stageId);

    /// <summary>Returns the total number of battles won, or -1 if the result is another player's.</summary>
    int UpdateMatchesWonAndWinStreak(PlayerBattleResult result, BattleType battleType);

    long IncrementMatchesPlayed();

    long IncrementPvPMatchesPlayed();

    void MarkEndOfContentSeen(bool hasSeen);

    void SetLastMatchType(BattleType battleType);

    void MarkEventScreenSeen(bool hasSeen);

    void SetLastSeasonSeen(long seasonIteration);
}

public sealed class PlayerService(
    IMessageHubService messageHub,
    PlayersModel model,
    IApplicationService application,
    ILocalizationService localization,
    IUserLocaleSetting userLocale) : IPlayerService, IDisposable
{
    public const string OFFLINE_PLAYER_ID = "OFFLINE";

    const string OfflinePlayerName = "Zanberrian";

    /// <summary>Asks a game server to send the mail again.</summary>
    public sealed class ResendEmailConfirmationMessage : NakamaMessage;

    /// <summary>Tells a game server that the player has seen that there is no more content for now.</summary>
    public sealed class MarkEndOfContentSeenMessage : NakamaMessage;

    Player Own => model.Players[model.OwnPlayerId];

    /// <summary>Creates a local player, as there must always be one. A save or a server replaces it later.</summary>
    public void Initialize()
    {
        var player = new Player
        {
            PlayerId = new PlayerId(OFFLINE_PLAYER_ID),
            Username = OfflinePlayerName,
            DisplayName = OfflinePlayerName,
            RegistrationDate = DateTime.UnixEpoch,

            // Determines which units' cards the player finds in chests. With the same seed for everyone, all players would get the same few units.
            RandomSeed = Random.Shared.NextInt64(),
            KitchenStageId = KitchenStageDefinition.First,
        };
        model.Players.Add(player.PlayerId, player);
        model.OwnPlayerId = player.PlayerId;
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    public void UpdatePlayer(Player player)
    {
        model.Players[player.PlayerId] = player;
        messageHub.Publish(new PlayerMessages.PlayerUpdatedMessage(player));
    }

    public void SetOwnPlayerId(PlayerId playerId)
    {
        model.Players.Remove(model.OwnPlayerId, out var player);
        player!.PlayerId = model.OwnPlayerId = playerId;
        model.Players.TryAdd(playerId, player);
    }

    public Task ChangeDisplayName(string newName, long changedAt)
    {
        Own.DisplayName = newName;
        messageHub.Publish(new PlayerMessages.PlayerUpdatedMessage(Own));
        return Task.CompletedTask;
    }

    public void ChangePortrait(int portraitId, long changedAt)
    {
        Own.PortraitId = portraitId;
        messageHub.Publish(new PlayerMessages.PlayerUpdatedMessage(Own));
    }

    public Task ChangeLocale(Locale locale)
    {
        if (locale != localization.CurrentLanguage)
        {
            userLocale.SetLocale(locale);
            application.Reload(ReloadReason.LocaleChange);
        }

        return Task.CompletedTask;
    }

    public void ResendEmailConfirmationMail()
    {
    }

    public void ChangeKitchenStage(string stageId)
    {
        if (Own.KitchenStageId == stageId)
            return;

        Own.KitchenStageId = stageId;
        messageHub.Publish(new PlayerMessages.ChangeKitchenStage(stageId));
    }

    public int UpdateMatchesWonAndWinStreak(PlayerBattleResult result, BattleType battleType)
    {
        var player = Own;
        if (result.PlayerId != player.PlayerId.Value)
            return -1;

        var hasWon = result.BattleResult == BattleResult.Win;
        if (battleType == BattleType.Pvp)
        {
            player.MatchesWon += hasWon ? 1 : 0;
            player.WinStreak = hasWon ? player.WinStreak + 1 : 0;
        }

        player.AllMatchesWon += hasWon ? 1 : 0;
        return (int)player.AllMatchesWon;
    }

    public long IncrementMatchesPlayed() => ++Own.MatchesPlayed;

    public long IncrementPvPMatchesPlayed() => ++Own.PvPMatchesPlayed;

    public void MarkEndOfContentSeen(bool hasSeen) => Own.EndOfContentSeen = hasSeen;

    public void SetLastMatchType(BattleType battleType) => Own.LastMatchType = battleType;

    public void MarkEventScreenSeen(bool hasSeen) => Own.EventIntroSeen = hasSeen;

    public void SetLastSeasonSeen(long seasonIteration) => Own.LastSeenSeasonIteration = seasonIteration;
}
