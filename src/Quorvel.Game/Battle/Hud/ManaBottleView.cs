using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Shows a player's mana. It glows while monsters pay the player more.</summary>
public sealed class ManaBottleView : Component
{
    [Authored] Text manaText = null!;
    [Authored] ClipPlayer changeAnimation = null!;
    [Authored] SceneObject manaBuffEffect = null!;
    PlayerId playerId;
    IMessageHubService messageHubService = null!;

    [Inject]
    internal void Construct(IMessageHubService messageHub)
    {
        messageHubService = messageHub;
        messageHub.Subscribe<SimulationMessages.PowerUpsAppliedMessage>(OnPowerUpsApplied, this);
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(_ => manaBuffEffect.SetActive(false), this);
    }

    public void Init(PlayerId player) => playerId = player;

    public void SetMana(int mana)
    {
        manaText.SetFormatted("{0}", mana);
        changeAnimation.Play();
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);

    void OnPowerUpsApplied(SimulationMessages.PowerUpsAppliedMessage message)
    {
        if (message.HasPicked(playerId, PowerUpIds.ManaRush))
            manaBuffEffect.SetActive(true);
    }
}
