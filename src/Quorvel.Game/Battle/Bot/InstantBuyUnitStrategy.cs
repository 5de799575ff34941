using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.StateCharts;
using Quorvel.GameStates;

namespace Quorvel.Battle;

/// <summary>Keeps buying units. Against a beginner, it waits before each.</summary>
public sealed class InstantBuyUnitStrategy(int priority, IArenaLadderDataProvider arenaLadderDataProvider) : SpendingStrategy(priority)
{
    uint spawnReadyAt;

    /// <summary>The units bought when the latest delay began. Only a purchase starts the next delay, not a rejected proposal.</summary>
    int unitsBoughtBefore = -1;

    uint Tick => simulationController.CurrentFrame.Tick;

    protected override void SetupStateChartContainer(IStateChartEditor editor)
    {
        var hasEnoughMana = editor.Choice("HasEnoughManaChoice");
        var buyUnit = editor.State("BuyUnitState");

        playPhaseState.Transition().Target(hasEnoughMana);
        idleState.Event(BotStateChartEvents.manaChangedEvent).Target(hasEnoughMana);
        hasEnoughMana.Transition().Condition(CanSpawnUnit).Target(buyUnit);
        hasEnoughMana.Transition().ElseCondition().Target(idleState);
        buyUnit.Entry(BuyUnit);
        buyUnit.Transition().Target(idleState);
    }

    bool CanSpawnUnit()
    {
        if (unitsBoughtBefore < 0)
        {
            // BuyInitialUnitsStrategy buys the first units. Checks both counts, as units may have merged already, or come from the debug panel.
            if (Math.Max(Player.SpawnedUnitsCount, GetOwnUnits().Count) < (int)GlobalBotConfig.BotInitialUnitSpawnAmount)
                return false;
            StartDelay();
        }

        if (Tick < spawnReadyAt || !HasManaForNextUnit)
            return false;

        // The delay begins when the next unit becomes affordable, not when the last one was bought.
        if (Player.SpawnedUnitsCount > unitsBoughtBefore)
            StartDelay();
        return Tick >= spawnReadyAt;
    }

    void StartDelay()
    {
        unitsBoughtBefore = Player.SpawnedUnitsCount;
        spawnReadyAt = Tick + TickUtils.SecondsToTicks(GetDelayInSeconds());
    }

    int GetDelayInSeconds()
    {
        var limit = (int)GlobalBotConfig.BotSpawnHandicapTrophyLimit;
        if (limit <= 0)
            return 0;

        var handicap = 1 - ((double)arenaLadderDataProvider.GetCurrentProgress() / limit);
        return (int)Math.Round(Math.Max(0, handicap * (int)GlobalBotConfig.BotSpawnHandicapMaxDelay));
    }

    void BuyUnit()
    {
        if (GetOwnUnits().Count >= FieldsOnBoard)
        {
            Propose(actionFactory.Create<NudgeAction>(playerId, Priority));
            return;
        }

        var action = actionFactory.Create<BuyUnitAction>(playerId, Priority);
        action.NeededResourceId = BotResources.Mana;
        Propose(action);
        logger.Log("Bot: InstantBuyUnitStrategy: Spawn unit");
    }
}
