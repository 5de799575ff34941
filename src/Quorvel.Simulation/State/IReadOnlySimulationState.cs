using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Read access to the battle's state at one tick, for views, the bot and the tutorial.</summary>
public interface IReadOnlySimulationState
{
    IReadOnlyList<IReadOnlyMonsterEntity> Monsters { get; }
    IReadOnlyList<IReadOnlyUnitEntity> Units { get; }
    IReadOnlyList<IReadOnlyProjectileEntity> Projectiles { get; }
    IReadOnlyList<IReadOnlyPlayerEntity> Players { get; }
    IReadOnlyList<IReadOnlyPathEffectEntity> PathEffects { get; }
    IReadOnlyBattleStats BattleStats { get; }

    /// <summary>False once the battle has ended.</summary>
    bool IsSimulationRunning { get; }

    IReadOnlyList<IReadOnlyEntity> GetAllEntities();
    IReadOnlyList<IReadOnlyEntity> GetEntities(EntityType entityType);

    /// <summary>False for an entity that only runs its destroy behaviours, although <see cref="GetEntity(EntityId)"/> still finds it.</summary>
    bool DoesEntityExist(EntityId entityId);

    IReadOnlyEntity? GetEntity(EntityId entityId);
    IReadOnlyEntity? GetEntity(EntityId entityId, EntityType entityType);
    bool HasUnitOnBoard(PlayerId playerId, string unitDefinitionId);
    IReadOnlyPlayerEntity? GetPlayerEntity(PlayerId playerId);
    IReadOnlyHeroEntity? GetHeroEntity(PlayerId playerId);

    /// <summary>The experience gains that have not reached the player yet.</summary>
    IReadOnlyCollection<ExperienceGain> GetCurrentExperienceGains(PlayerId playerId);

    (uint CurrentLevel, uint TotalExperience) GetPlayerExperience(PlayerId playerId);
}
