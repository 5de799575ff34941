namespace Quorvel.Simulation;

/// <summary>Holds the current battle's context.</summary>
public sealed class MatchModel
{
    public MatchContext? MatchContext { get; set; }

    public MatchContext GetContext() => MatchContext ?? throw new InvalidOperationException("No battle has been set up yet.");
}

public interface IMatchDataProvider
{
    MatchContext GetContext();
    MatchPlayer GetOwnPlayer();

    /// <summary>Throws in a PvE battle.</summary>
    MatchPlayer GetEnemyPlayer();
}

public sealed class MatchDataProvider(MatchModel model) : IMatchDataProvider
{
    public MatchContext GetContext() => model.GetContext();

    public MatchPlayer GetOwnPlayer() => GetContext().OwnPlayer;

    public MatchPlayer GetEnemyPlayer()
    {
        var context = GetContext();
        return context.GetPlayer(context.GetOpponentId())!;
    }
}
