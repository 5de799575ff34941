using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Experience on its way from the position of a removed monster to the player.</summary>
public readonly record struct ExperienceGain(uint Tick, uint ExperienceAmount, byte PathId, Fix64 PathPosition);

public sealed class ExperienceSystemState : SystemStateWithPlayerState<ExperienceSystemState.PlayerState>
{
    public sealed class PlayerState : ICopyable<PlayerState>
    {
        Queue<ExperienceGain> experienceGains = [];

        public uint TotalExperience { get; set; }
        public uint CurrentLevel { get; set; }

        /// <summary>The gains on their way, the next one first.</summary>
        public IReadOnlyCollection<ExperienceGain> ExperienceGains => experienceGains;

        public void QueueExperienceGain(uint tick, uint amount, byte pathId, Fix64 pathPosition) =>
            experienceGains.Enqueue(new ExperienceGain(tick, amount, pathId, pathPosition));

        /// <summary>Removes the first gain if it has arrived.</summary>
        public bool TryDequeExperienceGain(uint tick, out ExperienceGain gain)
        {
            if (experienceGains.TryPeek(out gain) && gain.Tick <= tick)
            {
                experienceGains.Dequeue();
                return true;
            }

            gain = default;
            return false;
        }

        public PlayerState Copy()
        {
            var copy = (PlayerState)MemberwiseClone();
            copy.experienceGains = new Queue<ExperienceGain>(experienceGains);
            return copy;
        }
    }
}
