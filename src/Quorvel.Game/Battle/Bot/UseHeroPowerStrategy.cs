using Quorvel.Core;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.StateCharts;

namespace Quorvel.Battle;

/// <summary>Uses the hero's ability when it is ready and monsters get close to the larder, or a boss is fought.</summary>
public sealed class UseHeroPowerStrategy(int priority) : Strategy(priority)
{
    /// <summary>On the monsters' path, from 0 to 1.</summary>
    static readonly Fix64 tightPosition = (Fix64)0.75f;

    protected override void OnSecond() => TriggerEvent(BotStateChartEvents.periodicTimeCheckEvent);

    protected override void SetupStateChartContainer(IStateChartEditor editor)
    {
        var hasEnoughMoral = editor.Choice("HasEnoughMoralChoice");
        var isMonsterFarEnough = editor.Choice("IsMonsterFarEnoughChoice");
        var triggerHeroAbility = editor.State("TriggerHeroAbility");

        playPhaseState.Transition().Target(hasEnoughMoral);
        idleState.Event(BotStateChartEvents.periodicTimeCheckEvent).Target(hasEnoughMoral);
        hasEnoughMoral.Transition().Condition(HasEnoughMoral).Target(isMonsterFarEnough);
        hasEnoughMoral.Transition().ElseCondition().Target(idleState);
        isMonsterFarEnough.Transition().Condition(IsMonsterFarEnough).Target(triggerHeroAbility);
        isMonsterFarEnough.Transition().ElseCondition().Target(idleState);
        triggerHeroAbility.Entry(UseHeroAbility);
        triggerHeroAbility.Transition().Target(idleState);
    }

    bool HasEnoughMoral() => currentFrame.State.GetHeroEntity(playerId) is { } hero && hero.Morale >= hero.MaxMorale;

    bool IsMonsterFarEnough()
    {
        var ownMonsters = currentFrame.State.Monsters.Where(monster => monster.OwnerId == playerId);
        return currentFrame.State.IsBossPhaseActive()
            ? ownMonsters.Any() && GetOwnUnits().Any(CanAct)
            : ownMonsters.Any(monster => monster.PositionAtFrameStart > tightPosition);
    }

    void UseHeroAbility()
    {
        Propose(actionFactory.Create<UseHeroAbilityAction>(playerId, Priority));
        logger.Log("Bot: UseHeroPowerStrategy: Use hero ability");
    }
}
