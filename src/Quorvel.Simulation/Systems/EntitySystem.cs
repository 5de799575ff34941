namespace Quorvel.Simulation;

/// <summary>Runs the behaviours of every entity, then recomputes all values. Entities created meanwhile act from the next tick on.</summary>
sealed class EntitySystem(BattleProviders providers) : System(providers)
{
    // Only valid within a tick. Reused to avoid allocations.
    readonly List<Entity> entities = [];

    public override void Tick(SimulationFrame frame)
    {
        frame.State.CleanupDestroyedEntities();
        frame.State.GetAllEntities(entities);

        // All behaviours run before the first value changes, so the order of the entities gives no advantage.
        foreach (var entity in entities)
            entity.TickBehaviors(frame, battleDataProvider, randomProvider, balancingDataProvider, positionProvider);

        foreach (var entity in entities)
        {
            if (entity.ToBeDestroyed)
                continue;

            entity.PreApplyModifiers();
            entity.ApplyModifiers(frame);
        }
    }
}
