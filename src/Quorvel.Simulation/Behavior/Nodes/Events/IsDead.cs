using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// Goes on in every tick in which the own entity has no health left, and counts a monster's death each time: what follows has to end
/// the graph.
/// </summary>
public sealed class IsDeadDefinition : Definition
{
    internal override Node CreateNode() => new IsDeadNode();
}

sealed class IsDeadNode : ControlNode
{
    protected override void Tick(BehaviorTickData context)
    {
        if (context.OwnEntity.GetExistingComponent<HealthComponent>().Value <= Fix64.Zero)
        {
            if (context.OwnEntity is MonsterEntity monster)
                context.State.BattleStats.GetStatsForPlayer(monster.OwnerId).AddMonsterKill(monster.DefinitionId);
            TickTargets(context);
        }

        TickSelfNextFrame(context);
    }
}
