using System.Collections;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits for the player's next unit, and registers it under a key.</summary>
sealed class WaitForUnitViewCreatedMessage : TutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialKey;
    [Authored] readonly string tutorialGroupKey = "";
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    bool unitSpawned;

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<BattleMessages.UnitViewSpawnedMessage>(OnUnitSpawned, this);
        yield return Wait.Until(() => unitSpawned);
        messageHubService.UnsubscribeAll(this);
    }

    void OnUnitSpawned(BattleMessages.UnitViewSpawnedMessage message)
    {
        // Ignores the opponent's units.
        if (message.PlayerId != playerProvider.GetOwnPlayerId())
            return;
        unitSpawned = true;
        if (tutorialKey != "")
            registry.AddUiElement(tutorialKey, tutorialGroupKey, message.View.Owner);
    }

    protected override void OnDisabled()
    {
        messageHubService.UnsubscribeAll(this);
        if (tutorialKey != "")
            registry.RemoveUiElement(tutorialKey, tutorialGroupKey);
    }
}
