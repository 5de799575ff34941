using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public interface IReadOnlyPlayerAction
{
    uint Tick { get; }
    PlayerId PlayerId { get; }
}

/// <summary>
/// A command for one tick of the battle. Its order among the others of the tick is the same on every device: by player, then by
/// kind, then by what it names.
/// </summary>
public abstract class PlayerAction(PlayerId playerId, uint tick) : IReadOnlyPlayerAction, ICopyable<PlayerAction>, IComparable<PlayerAction>
{
    public uint Tick { get; } = tick;
    public PlayerId PlayerId { get; } = playerId;

    /// <summary>Only the choice of a power-up counts outside the play phases.</summary>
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

    /// <summary>
    /// The order in which a tick plays its actions. Those that compare equal but differ are told apart as well: whoever came first must
    /// not matter, or two devices would play different battles.
    /// </summary>
    internal static int CompareForPlay(PlayerAction first, PlayerAction second)
    {
        var order = first.CompareTo(second);
        return order != 0 ? order : first.CompareRest(second);
    }

    /// <summary>False, and a warning that says why, when the frame's wave phase does not take this action.</summary>
    public bool IsAllowedInCurrentPhase(SimulationFrame frame)
    {
        if (!OnlyAllowedDuringPlayPhase || frame.State.IsPlayPhase())
            return true;

        CoreLogger.Warning(
            LoggerSimulation.Simulation_System,
            $"Player {PlayerId} tried executing action {GetType().Name}, which is not allowed in wave {frame.State.GetCurrentWavePhase()}");
        return false;
    }

    /// <summary>Orders two actions of one player and one class.</summary>
    protected virtual int CompareToSameKind(PlayerAction other) => 0;

    /// <summary>What <see cref="CompareToSameKind"/> does not look at.</summary>
    protected virtual int CompareRest(PlayerAction other) => 0;
}
