namespace Quorvel.Simulation;

/// <summary>Lets every entity act, then works out all values anew. What comes into the battle meanwhile acts in the next tick.</summary>
sealed class EntitySystem(BattleProviders providers) : System(providers)
{
    // Only means something within a tick; kept so that a tick allocates nothing.
    readonly List<Entity> entities = [];

    public override void Tick(SimulationFrame frame)
    {
        frame.State.CleanupDestroyedEntities();
        frame.State.GetAllEntities(entities);

        // All have acted before the first value changes, so nobody gains from his place in the list.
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
