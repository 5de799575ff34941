using Quorvel.Data;
using Quorvel.StateCharts;
using Quorvel.GameStates;

namespace Quorvel.Battle;

/// <summary>Buys the first few units as fast as possible, then stops.</summary>
public sealed class BuyInitialUnitsStrategy(int priority) : SpendingStrategy(priority)
{
    protected override void SetupStateChartContainer(IStateChartEditor editor)
    {
        var initialUnitCount = (int)GlobalBotConfig.BotInitialUnitSpawnAmount;
        var hasEnoughUnits = editor.Choice("HasEnoughUnitsChoice");
        var hasEnoughMana = editor.Choice("HasEnoughManaChoice");
        var buyUnit = editor.State("BuyUnitState");
        var finish = editor.State("FinishState");

        playPhaseState.Transition().Target(hasEnoughUnits);
        idleState.Event(BotStateChartEvents.manaChangedEvent).Target(hasEnoughUnits);
        hasEnoughUnits.Transition().Condition(() => GetOwnUnits().Count >= initialUnitCount).Target(finish);
        hasEnoughUnits.Transition().ElseCondition().Target(hasEnoughMana);
        hasEnoughMana.Transition().Condition(() => HasManaForNextUnit).Target(buyUnit);
        hasEnoughMana.Transition().ElseCondition().Target(idleState);
        buyUnit.Entry(BuyUnit);
        buyUnit.Transition().Target(idleState);
        finish.Entry(Stop);
    }

    void BuyUnit()
    {
        Propose(actionFactory.Create<BuyUnitAction>(playerId, Priority));
        logger.Log("Bot: BuyInitialUnitsStrategy: Spawn unit");
    }
}
