using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

/// <summary>Saves mana to upgrade a kind of unit that has become strong on the bot's board.</summary>
public sealed class ManaUpgradeStrategy(int priority, IRandomProvider randomProvider, ResourceGuard resourceGuard) : SpendingStrategy(priority)
{
    /// <summary>The sum of a kind's merge ranks at which the next upgrade pays off, by current level.</summary>
    static readonly int[] mergeRanksForUpgrade = [0, 5, 7, 10, 13];

    readonly List<string> candidates = [];
    IStateChartDoActivity? waitForManaUpgradeActivity;
    ManaUpgradeAction? manaUpgradeAction;

    public override void Start(PlayerId playerId, IReadOnlySimulationFrame currentFrame)
    {
        base.Start(playerId, currentFrame);
        messageHub.Subscribe<BattleMessages.UnitsChangedMessage>(OnUnitsChanged, this);
    }

    protected override void SetupStateChartContainer(IStateChartEditor editor)
    {
        var shouldManaUpgrade = editor.Choice("shouldManaUpgradeChoice");
        var waitForMana = editor.State("WaitForManaUpgrade");
        var upgradeUnit = editor.State("UpgradeUnitState");

        playPhaseState.Transition().Target(shouldManaUpgrade);
        idleState.Event(BotStateChartEvents.unitSpawnedEvent).Target(shouldManaUpgrade);
        shouldManaUpgrade.Transition().Condition(ShouldDoManaUpgrade).Target(waitForMana);
        shouldManaUpgrade.Transition().ElseCondition().Target(idleState);
        waitForMana.Do(activity => waitForManaUpgradeActivity = activity);
        waitForMana.Event(BotStateChartEvents.manaChangedEvent).Target(shouldManaUpgrade);
        waitForMana.Transition().Target(upgradeUnit);
        upgradeUnit.Entry(ManaUpgradeUnit);
        upgradeUnit.Transition().Target(idleState);
    }

    bool ShouldDoManaUpgrade()
    {
        FindCandidates();
        if (manaUpgradeAction is not null && candidates.Contains(manaUpgradeAction.UnitDefinitionId))
            return true;

        if (candidates.Count == 0)
        {
            if (manaUpgradeAction is not null)
                resourceGuard.ReleaseResource(BotResources.Mana, Priority);
            manaUpgradeAction = null;
            return false;
        }

        resourceGuard.BlockResource(BotResources.Mana, Priority);
        manaUpgradeAction = actionFactory.Create<ManaUpgradeAction>(playerId, Priority);
        manaUpgradeAction.NeededResourceId = BotResources.Mana;
        manaUpgradeAction.UnitDefinitionId = candidates[randomProvider.GetIntInRange(playerId, currentFrame.Tick, 0, candidates.Count)];
        return true;
    }

    void FindCandidates()
    {
        candidates.Clear();
        foreach (var kind in GetUnitsOnBoardById())
        {
            var level = Player.GetManaPowerUpLevel(kind.Key);
            if (level < mergeRanksForUpgrade.Length && kind.Sum(unit => unit.MergeRank) >= mergeRanksForUpgrade[level])
                candidates.Add(kind.Key);
        }
    }

    void ManaUpgradeUnit()
    {
        resourceGuard.ReleaseResource(BotResources.Mana, Priority);
        Propose(manaUpgradeAction!);
        logger.Log($"Bot: ManaUpgradeStrategy: upgrade {manaUpgradeAction!.UnitDefinitionId}");
        manaUpgradeAction = null;
    }

    protected override void LookAtMana()
    {
        if (manaUpgradeAction is not null && waitForManaUpgradeActivity is { } wait && CanPay(manaUpgradeAction.UnitDefinitionId))
        {
            waitForManaUpgradeActivity = null;
            wait.Complete();
        }
        else
        {
            base.LookAtMana();
        }
    }

    bool CanPay(string unitDefinitionId) =>
        Player.GetMana() >= battleDataProvider.GetManaPowerUpCost(Player.GetManaPowerUpLevel(unitDefinitionId));

    void OnUnitsChanged(BattleMessages.UnitsChangedMessage message)
    {
        if (message.PlayerId == playerId)
            TriggerEvent(BotStateChartEvents.unitSpawnedEvent);
    }
}
