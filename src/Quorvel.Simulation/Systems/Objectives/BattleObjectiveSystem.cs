namespace Quorvel.Simulation;

/// <summary>Pays the mana of an objective once to each player who completes it.</summary>
sealed class BattleObjectiveSystem(BattleProviders providers, BattleObjectiveProgressHandler objectiveHandler) : System(providers)
{
    public override void Tick(SimulationFrame frame)
    {
        var objectives = battleDataProvider.GetMatchContext().Objectives;
        if (objectives.Count == 0)
            return;

        var objectiveState = frame.State.GetSystemState<BattleObjectiveSystemState>();
        foreach (var player in frame.State.Players)
        {
            var playerState = objectiveState.GetPlayerSystemState(player.OwnerId);
            for (var i = 0; i < objectives.Count; i++)
            {
                var objective = objectives[i];
                if (!frame.State.IsObjectiveActive)
                {
                    // Progress made before the objectives became active must not count later.
                    playerState.InitialProgressByObjectiveId[objective] =
                        objectiveHandler.GetTotalObjectiveProgress(frame, player.OwnerId, objective);
                }
                else if (!playerState.CompletedObjectives.Contains(objective)
                    && objectiveHandler.GetObjectiveProgress(frame, player.OwnerId, objective) >= objective.RequiredAmount)
                {
                    playerState.CompletedObjectives.Add(objective);
                    PayReward(frame, player, objective);
                }
            }
        }
    }

    static void PayReward(SimulationFrame frame, PlayerEntity player, BattleObjective objective)
    {
        if (objective.ManaReward < 1)
            return;

        player.GetComponent<ManaComponent>()!.Gain(frame, objective.ManaReward);
        frame.State.AddSimulationMessage(new SimulationMessages.ObjectiveManaRewardGained(objective, objective.ManaReward));
    }
}
