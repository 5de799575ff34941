using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The race of frenzy mode. Its result is kept until the next race begins.</summary>
public sealed class FrenzyModeSystemState : SystemStateWithPlayerState<FrenzyModeSystemState.PlayerState>
{
    /// <summary><see cref="PlayerId.Invalid"/> while nobody has won.</summary>
    public PlayerId FrenzyModeWinner { get; set; } = PlayerId.Invalid;

    public int RequiredKills { get; set; } = -1;

    public sealed class PlayerState : ICopyable<PlayerState>
    {
        public int KillCount { get; set; }

        public PlayerState Copy() => (PlayerState)MemberwiseClone();
    }
}
