using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public sealed class SpawnUnitActionSystemState : SystemState
{
    readonly List<PlayerState> players = [];

    public PlayerState GetPlayerSystemState(PlayerId playerId)
    {
        foreach (var player in players)
        {
            if (player.PlayerId == playerId)
                return player;
        }

        var created = new PlayerState(playerId);
        players.Add(created);
        return created;
    }

    public override SystemState Copy()
    {
        var copy = new SpawnUnitActionSystemState();
        foreach (var player in players)
            copy.players.Add(player.Copy());
        return copy;
    }

    public sealed class PlayerState(PlayerId playerId) : ICopyable<PlayerState>
    {
        public PlayerId PlayerId { get; } = playerId;

        /// <summary>The deck index of the player's next unit.</summary>
        public int NextSpawnIndex { get; set; }

        /// <summary>The deck index of the unit made last, −1 before the first.</summary>
        public int LastCreatedUnitIndex { get; private set; } = -1;

        public int LastCreatedUnitMergeRank { get; private set; } = -1;

        public void RecordUnitCreation(int unitIndex, int mergeRank)
        {
            LastCreatedUnitIndex = unitIndex;
            LastCreatedUnitMergeRank = mergeRank;
        }

        public PlayerState Copy() => (PlayerState)MemberwiseClone();
    }
}
