using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public interface IReadOnlyPlayerAction
{
    uint Tick { get; }
    PlayerId PlayerId { get; }
}

/// <summary>A player's command for one tick of the battle. Actions are ordered by player, then type, then content, so that every device executes them in the same order.</summary>
public abstract class PlayerAction(PlayerId playerId, uint tick) : IReadOnlyPlayerAction, ICopyable<PlayerAction>, IComparable<PlayerAction>
{
    public uint Tick { get; } = tick;
    public PlayerId PlayerId { get; } = playerId;

    /// <summary>True for all actions except choosing a power-up.</summary>
    public virtual bool OnlyAllowedDuringPlayPhase => true;

    public abstract PlayerAction Copy();

    public int CompareTo(PlayerAction? other)
    {
        if (ReferenceEquals(this, other))
            return 0;
        if (other is null)
            return 1;

        var order = PlayerId.CompareTo(other.PlayerId);
        if (order == 0)
            order = string.CompareOrdinal(GetType().Name, other.GetType().Name);
        return order != 0 ? order : CompareToSameKind(other);
    }

    /// <summary>The order in which a tick executes its actions. Only identical actions compare as equal, so that the order of arrival never matters.</summary>
    internal static int CompareForPlay(PlayerAction first, PlayerAction second)
    {
        var order = first.CompareTo(second);
        return order != 0 ? order : first.CompareRest(second);
    }

    /// <summary>Whether the frame's wave phase allows this action. Logs a warning if not.</summary>
    public bool IsAllowedInCurrentPhase(SimulationFrame frame)
    {
        if (!OnlyAllowedDuringPlayPhase || frame.State.IsPlayPhase())
            return true;

        CoreLogger.Warning(
            LoggerSimulation.Simulation_System,
            $"Player {PlayerId} tried executing action {GetType().Name}, which is not allowed in wave {frame.State.GetCurrentWavePhase()}");
        return false;
    }

    /// <summary>Compares two actions of the same player and type.</summary>
    protected virtual int CompareToSameKind(PlayerAction other) => 0;

    /// <summary>Compares what <see cref="CompareToSameKind"/> ignores.</summary>
    protected virtual int CompareRest(PlayerAction other) => 0;
}
