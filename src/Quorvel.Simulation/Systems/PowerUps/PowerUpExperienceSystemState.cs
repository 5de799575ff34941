using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class PowerUpExperienceSystemState : SystemStateWithPlayerState<PowerUpExperienceSystemState.PlayerState>
{
    public sealed class PlayerState : ICopyable<PlayerState>
    {
        /// <summary>The last experience level for which power-ups were offered.</summary>
        public uint LastExperienceLevel { get; set; }

        public uint LastExperienceLevelUpTick { get; set; }

        public PlayerState Copy() => (PlayerState)MemberwiseClone();
    }
}
