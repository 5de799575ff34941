using Quorvel.Core;

namespace Quorvel.Simulation;

public interface IReadOnlyProjectileStats
{
    IReadOnlyDictionary<string, ProjectileInfo> GetStats();
}

public readonly record struct ProjectileInfo(int ReachedTarget, int DestroyedMidAir);

/// <summary>Counts how many projectiles of each type reached their target.</summary>
public sealed class ProjectileStats : IReadOnlyProjectileStats, ICopyable<ProjectileStats>
{
    public Dictionary<string, ProjectileInfo> Stats { get; private init; } = [];

    public IReadOnlyDictionary<string, ProjectileInfo> GetStats() => Stats;

    public void UpdateStats(ProjectileEntity projectile)
    {
        var info = Stats.GetValueOrDefault(projectile.DefinitionId);
        Stats[projectile.DefinitionId] = projectile.Position >= Fix64.One
            ? info with { ReachedTarget = info.ReachedTarget + 1 }
            : info with { DestroyedMidAir = info.DestroyedMidAir + 1 };
    }

    public ProjectileStats Copy() => new() { Stats = new Dictionary<string, ProjectileInfo>(Stats) };
}
