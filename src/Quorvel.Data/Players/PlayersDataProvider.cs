using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Identifies the local player.</summary>
public interface IPlayerProvider
{
    PlayerId GetOwnPlayerId();

    string? GetPlayerDisplayName();

    int GetPlayerPortraitId();
}

/// <summary>Read access to players.</summary>
public interface IPlayersDataProvider : IPlayerProvider
{
    List<Player> GetAllPlayers();

    Player? GetPlayerWithId(PlayerId id);

    /// <summary>Never missing, as the game starts with an offline player.</summary>
    Player GetOwnPlayer();

    /// <summary>Whole calendar days.</summary>
    long GetDaysSinceRegistration();

    bool IsFirstLoginToday();

    PlayerDetailsVO GetOwnPlayerDetails();
}

public sealed class PlayersDataProvider(PlayersModel model, IDateTimeProvider time) : IPlayersDataProvider
{
    public PlayerId GetOwnPlayerId() => model.OwnPlayerId;

    public string? GetPlayerDisplayName() => GetOwnPlayer().DisplayName;

    public int GetPlayerPortraitId() => GetOwnPlayer().PortraitId;

    public List<Player> GetAllPlayers() => [.. model.Players.Values];

    public Player? GetPlayerWithId(PlayerId id) => model.Players.GetValueOrDefault(id);

    public Player GetOwnPlayer() => model.Players[model.OwnPlayerId];

    public long GetDaysSinceRegistration() => (time.UtcNow.Date - GetOwnPlayer().RegistrationDate.Date).Days;

    public bool IsFirstLoginToday() => time.UtcNow.Date != GetOwnPlayer().LastLogin.Date;

    public PlayerDetailsVO GetOwnPlayerDetails()
    {
        var player = GetOwnPlayer();
        return new PlayerDetailsVO { PlayerId = player.PlayerId, Name = player.DisplayName, PortraitId = player.PortraitId };
    }
}
