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
        // Every monster asks in every tick, and knows its health without a search.
        var monster = context.OwnEntity as MonsterEntity;
        var health = monster?.Health ?? context.OwnEntity.GetExistingComponent<HealthComponent>();
        if (health.Value <= Fix64.Zero)
        {
            if (monster is not null)
                context.State.BattleStats.GetStatsForPlayer(monster.OwnerId).AddMonsterKill(monster.DefinitionId);
            TickTargets(context);
        }

        TickSelfNextFrame(context);
    }
}
