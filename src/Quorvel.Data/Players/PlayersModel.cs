namespace Quorvel.Data;

/// <summary>All known players. Only used by the players' own services.</summary>
public sealed class PlayersModel
{
    public Dictionary<PlayerId, Player> Players { get; } = [];

    public PlayerId OwnPlayerId { get; set; }
}
