using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Runs its targets in every tick in which the entity has no health left. Each time, a monster is counted as killed, so the targets must end the graph.</summary>
public sealed class IsDeadDefinition : Definition
{
    internal override Node CreateNode() => new IsDeadNode();
}

sealed class IsDeadNode : ControlNode
{
    protected override void Tick(BehaviorTickData context)
    {
        // Avoids the component search for monsters, because this runs for each of them in every tick.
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
