using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The state that a system keeps between ticks. <see cref="SimulationState"/> creates it on first access and copies it.</summary>
public abstract class SystemState : ICopyable<SystemState>
{
    /// <summary>Creates a copy that shares no mutable data with this state.</summary>
    public abstract SystemState Copy();

    /// <summary>Called at the end of a tick to clear what only lasts for one tick.</summary>
    public virtual void OnFrameComplete()
    {
    }
}

/// <summary>The state of a system with a separate part for each player.</summary>
public abstract class SystemStateWithPlayerState<TPlayerState> : SystemState where TPlayerState : class, ICopyable<TPlayerState>, new()
{
    // With one or two players, a linear search is faster than a dictionary.
    List<KeyValuePair<PlayerId, TPlayerState>> players = [];

    /// <summary>The player's part, created on first access.</summary>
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

    /// <summary>Copies all fields shallowly and the players' parts deeply. Subclasses with collections of their own must also copy those.</summary>
    public override SystemState Copy()
    {
        var copy = (SystemStateWithPlayerState<TPlayerState>)MemberwiseClone();
        copy.players = new List<KeyValuePair<PlayerId, TPlayerState>>(players.Count);
        foreach (var (id, player) in players)
            copy.players.Add(new KeyValuePair<PlayerId, TPlayerState>(id, player.Copy()));
        return copy;
    }
}
