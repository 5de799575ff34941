using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class BattleObjectiveSystemState : SystemStateWithPlayerState<BattleObjectiveSystemState.PlayerState>
{
    public sealed class PlayerState : ICopyable<PlayerState>
    {
        /// <summary>What had been done when the objectives began to count.</summary>
        public Dictionary<BattleObjective, int> InitialProgressByObjectiveId { get; private init; } = [];

        public HashSet<BattleObjective> CompletedObjectives { get; private init; } = [];

        public PlayerState Copy() => new()
        {
            InitialProgressByObjectiveId = new Dictionary<BattleObjective, int>(InitialProgressByObjectiveId),
            CompletedObjectives = [.. CompletedObjectives],
        };
    }
}
