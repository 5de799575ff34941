using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Decides whenever the bot's mana changes, and once per second, as no message announces the end of a delay or a free slot.</summary>
public abstract class SpendingStrategy(int priority) : Strategy(priority)
{
    public override void Start(PlayerId playerId, IReadOnlySimulationFrame currentFrame)
    {
        // Before the state chart starts, as that may stop the strategy and unsubscribe it.
        messageHub.Subscribe<BattleMessages.PlayerManaChangedMessage>(OnManaChanged, this);
        base.Start(playerId, currentFrame);
    }

    protected override void OnSecond() => LookAtMana();

    protected virtual void LookAtMana() => TriggerEvent(BotStateChartEvents.manaChangedEvent);

    void OnManaChanged(BattleMessages.PlayerManaChangedMessage message)
    {
        if (message.PlayerId == playerId)
            LookAtMana();
    }
}
