using System.Collections;
using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until there are monsters on the player's own path.</summary>
sealed class WaitForMonstersStep : TutorialStep
{
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    public override IEnumerator Run()
    {
        var player = playerProvider.GetOwnPlayerId();
        yield return Wait.Until(() => AreThere(player));
    }

    bool AreThere(PlayerId player)
    {
        var monsters = simulationController.CurrentFrame.State.Monsters;
        for (int i = 0; i < monsters.Count; i++)
            if (monsters[i].OwnerId == player)
                return true;
        return false;
    }
}
