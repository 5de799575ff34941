using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class BattleObjectiveSystemState : SystemStateWithPlayerState<BattleObjectiveSystemState.PlayerState>
{
    public sealed class PlayerState : ICopyable<PlayerState>
    {
        /// <summary>The progress at the time the objectives became active.</summary>
        public Dictionary<BattleObjective, int> InitialProgressByObjectiveId { get; private init; } = [];

        public HashSet<BattleObjective> CompletedObjectives { get; private init; } = [];

        public PlayerState Copy() => new()
        {
            InitialProgressByObjectiveId = new Dictionary<BattleObjective, int>(InitialProgressByObjectiveId),
            CompletedObjectives = [.. CompletedObjectives],
        };
    }
}
