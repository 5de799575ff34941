namespace Quorvel.Simulation;

/// <summary>Removes projectiles whose shooter is gone, or whose target is gone unless they fly to a position.</summary>
sealed class CleanupProjectilesSystem(BattleProviders providers) : System(providers)
{
    public override void Tick(SimulationFrame frame)
    {
        var state = frame.State;
        for (var i = state.Projectiles.Count - 1; i >= 0; i--)
        {
            var projectile = state.Projectiles[i];
            if (state.Units.IndexOf(projectile.SourceEntityId) < 0 || !HasTarget(state, projectile))
                state.RemoveEntity(projectile.EntityId, EntityType.Projectile);
        }
    }

    static bool HasTarget(SimulationState state, ProjectileEntity projectile) =>
        projectile.AttackTargetType == AttackTargetType.PathPosition || state.Monsters.IndexOf(projectile.TargetEntityId) >= 0;
}
