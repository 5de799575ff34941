namespace Quorvel.Data;

/// <summary>The players that the game knows. Only the players' own services hold it.</summary>
public sealed class PlayersModel
{
    public Dictionary<PlayerId, Player> Players { get; } = [];

    public PlayerId OwnPlayerId { get; set; }
}
