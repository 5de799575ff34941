using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Changes players: the own one, unless a method says otherwise. Counters and marks change silently.</summary>
public interface IPlayerService
{
    /// <summary>Takes over any player's record.</summary>
    void UpdatePlayer(Player player);

    /// <summary>The player is somebody else to a game server. What it knows of him comes later, as a record.</summary>
    void SetOwnPlayerId(PlayerId playerId);

    Task ChangeDisplayName(string newName, long changedAt);

    void ChangePortrait(int portraitId, long changedAt);

    /// <summary>Starts the game anew in another language.</summary>
    Task ChangeLocale(Locale locale);

    /// <summary>Accounts live on a game server; without one there is no mail to send.</summary>
    void ResendEmailConfirmationMail();

    void ChangeKitchenStage(string stageId);

    /// <summary>Answers all battles won so far, or -1 for another player's battle.</summary>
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

    /// <summary>To a game server: send the mail again.</summary>
    public sealed class ResendEmailConfirmationMessage : NakamaMessage;

    /// <summary>To a game server: the player knows that there is nothing new for now.</summary>
    public sealed class MarkEndOfContentSeenMessage : NakamaMessage;

    Player Own => model.Players[model.OwnPlayerId];

    /// <summary>From the first moment on there is somebody who plays; a save or a server replaces him later.</summary>
    public void Initialize()
    {
        var player = new Player
        {
            PlayerId = new PlayerId(OFFLINE_PLAYER_ID),
            Username = OfflinePlayerName,
            DisplayName = OfflinePlayerName,
            RegistrationDate = DateTime.UnixEpoch,

            // Decides which heroes' cards he finds in chests. With one seed for all, the same few heroes would grow for everybody.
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
