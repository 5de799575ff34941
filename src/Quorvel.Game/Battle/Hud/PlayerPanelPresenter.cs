using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

public sealed class PlayerPanelPresenter : Component
{
    [Authored] ManaBottleView playerManaView = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    protected override void OnStart()
    {
        var ownPlayerId = playerProvider.GetOwnPlayerId();
        playerManaView.Init(ownPlayerId);
        playerManaView.SetMana(battleDataProvider.GetPlayerStartMana());
        messageHubService.Subscribe<BattleMessages.PlayerManaChangedMessage>(
            message =>
            {
                if (message.PlayerId == ownPlayerId)
                    playerManaView.SetMana(message.NewMana);
            },
            this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);
}
