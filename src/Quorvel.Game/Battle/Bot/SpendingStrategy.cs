using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Decides whenever the bot's mana changes, and once a second: nothing else tells that a delay is over, or that a slot is free.</summary>
public abstract class SpendingStrategy(int priority) : Strategy(priority)
{
    public override void Start(PlayerId playerId, IReadOnlySimulationFrame currentFrame)
    {
        // Before the chart starts: it may find that there is nothing to do, and leave.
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
