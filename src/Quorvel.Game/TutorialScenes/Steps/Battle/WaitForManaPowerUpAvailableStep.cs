using System.Collections;
using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until the player can afford to upgrade a unit on the board.</summary>
sealed class WaitForManaPowerUpAvailableStep : TutorialStep
{
    /// <summary>An additional key for the upgrade button on that unit's card.</summary>
    [Authored] readonly TutorialObjectKey tutorialKey;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override IEnumerator Run()
    {
        var player = playerProvider.GetOwnPlayerId();
        var deck = battleSimulationDataProvider.GetMatchContext().GetPlayer(player)!.Deck;
        int card = -1;
        yield return Wait.Until(() => (card = FindAvailable(player, deck)) >= 0);
        if (tutorialKey != "" && registry.GetUiElement($"Duel.Level{card + 1}") is { } level)
            registry.AddUiElement(tutorialKey, "", level);
    }

    protected override void OnDisabled()
    {
        if (tutorialKey != "")
            registry.RemoveUiElement(tutorialKey, "");
    }

    int FindAvailable(PlayerId player, IReadOnlyList<UnitCardData> deck)
    {
        var state = simulationController.CurrentFrame.State;
        var entity = state.GetPlayerEntity(player)!;
        for (int i = 0; i < deck.Count; i++)
        {
            int cost = battleSimulationDataProvider.GetManaPowerUpCost(entity.GetManaPowerUpLevel(deck[i].DefinitionId));
            if (entity.GetMana() >= cost && state.HasUnitOnBoard(player, deck[i].DefinitionId))
                return i;
        }
        return -1;
    }
}
