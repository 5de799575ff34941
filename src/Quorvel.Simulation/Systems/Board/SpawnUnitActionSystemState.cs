using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class SpawnUnitActionSystemState : SystemStateWithPlayerState<SpawnUnitActionSystemState.PlayerState>
{
    public sealed class PlayerState : ICopyable<PlayerState>
    {
        const int None = -1;

        /// <summary>The deck index of the player's next unit.</summary>
        public int NextSpawnIndex { get; set; }

        /// <summary>The deck index of the latest unit, or −1 before the first.</summary>
        public int LastCreatedUnitIndex { get; private set; } = None;

        public int LastCreatedUnitMergeRank { get; private set; } = None;

        public bool HasLastCreatedUnitData => LastCreatedUnitIndex != None;

        public void RecordUnitCreation(int unitIndex, int mergeRank)
        {
            LastCreatedUnitIndex = unitIndex;
            LastCreatedUnitMergeRank = mergeRank;
        }

        public PlayerState Copy() => (PlayerState)MemberwiseClone();
    }
}
