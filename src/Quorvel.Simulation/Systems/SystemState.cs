using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>What one system remembers from tick to tick. The battle's state makes it on first use and copies it with itself.</summary>
public abstract class SystemState : ICopyable<SystemState>
{
    /// <summary>Independent of this one in everything that changes.</summary>
    public abstract SystemState Copy();

    /// <summary>The end of a tick: forgets what lasts for one tick only.</summary>
    public virtual void OnFrameComplete()
    {
    }
}

/// <summary>What a system remembers of each player.</summary>
public abstract class SystemStateWithPlayerState<TPlayerState> : SystemState where TPlayerState : class, ICopyable<TPlayerState>, new()
{
    // A battle has one player or two: a walk is quicker than a table.
    List<KeyValuePair<PlayerId, TPlayerState>> players = [];

    /// <summary>The player's part, made when it is first asked for.</summary>
    public TPlayerState GetPlayerSystemState(PlayerId playerId)
    {
        foreach (var (id, player) in players)
        {
            if (id == playerId)
                return player;
        }

        var created = new TPlayerState();
        players.Add(new KeyValuePair<PlayerId, TPlayerState>(playerId, created));
        return created;
    }

    /// <summary>Plain fields come along by themselves; a state with lists of its own copies those on top.</summary>
    public override SystemState Copy()
    {
        var copy = (SystemStateWithPlayerState<TPlayerState>)MemberwiseClone();
        copy.players = new List<KeyValuePair<PlayerId, TPlayerState>>(players.Count);
        foreach (var (id, player) in players)
            copy.players.Add(new KeyValuePair<PlayerId, TPlayerState>(id, player.Copy()));
        return copy;
    }
}
