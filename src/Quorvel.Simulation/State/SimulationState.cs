using System.Runtime.InteropServices;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The complete state of a battle at the start of a tick.</summary>
public sealed class SimulationState : IReadOnlySimulationState, ICopyable<SimulationState>
{
    // In order of first access. With about ten entries, a linear search is faster than a dictionary.
    readonly List<SystemState> systemStates = [];

    [Transient]
    readonly List<IMessage> simulationMessages = [];

    public SimulationState()
    {
        Units = new EntityList<UnitEntity>();
        Monsters = new EntityList<MonsterEntity>();
        Projectiles = new EntityList<ProjectileEntity>();
        Players = new EntityList<PlayerEntity>();
        Heroes = new EntityList<HeroEntity>();
        PathEffects = new EntityList<PathEffectEntity>();
        ToBeDestroyed = new EntityList<Entity>();
        BattleStats = new BattleStats();
        IsSimulationRunning = true;
    }

    SimulationState(SimulationState source)
    {
        Units = source.Units.Copy();
        Monsters = source.Monsters.Copy();
        Projectiles = source.Projectiles.Copy();
        Players = source.Players.Copy();
        Heroes = source.Heroes.Copy();
        PathEffects = source.PathEffects.Copy();
        ToBeDestroyed = source.ToBeDestroyed.Copy();
        BattleStats = source.BattleStats.Copy();
        LastEntityId = source.LastEntityId;
        IsSimulationRunning = source.IsSimulationRunning;
        IsObjectiveActive = source.IsObjectiveActive;
        foreach (var systemState in source.systemStates)
            systemStates.Add(systemState.Copy());
    }

    public EntityList<UnitEntity> Units { get; }
    public EntityList<MonsterEntity> Monsters { get; }
    public EntityList<ProjectileEntity> Projectiles { get; }
    public EntityList<PlayerEntity> Players { get; }
    public EntityList<HeroEntity> Heroes { get; }
    public EntityList<PathEffectEntity> PathEffects { get; }

    /// <summary>Entities that have left the battle and only run their destroy behaviours.</summary>
    public EntityList<Entity> ToBeDestroyed { get; }

    public BattleStats BattleStats { get; }

    /// <summary>The messages of this tick, in order. The game publishes them after the tick.</summary>
    public IReadOnlyList<IMessage> SimulationMessages => simulationMessages;

    /// <summary>Despite its name, the number that the next entity will get.</summary>
    public int LastEntityId { get; set; }

    public bool IsSimulationRunning { get; set; }

    /// <summary>Whether progress on the battle's objectives counts.</summary>
    public bool IsObjectiveActive { get; set; }

    IReadOnlyList<IReadOnlyUnitEntity> IReadOnlySimulationState.Units => Units;
    IReadOnlyList<IReadOnlyMonsterEntity> IReadOnlySimulationState.Monsters => Monsters;
    IReadOnlyList<IReadOnlyProjectileEntity> IReadOnlySimulationState.Projectiles => Projectiles;
    IReadOnlyList<IReadOnlyPlayerEntity> IReadOnlySimulationState.Players => Players;
    IReadOnlyList<IReadOnlyPathEffectEntity> IReadOnlySimulationState.PathEffects => PathEffects;
    IReadOnlyBattleStats IReadOnlySimulationState.BattleStats => BattleStats;

    /// <summary>Numbers start at 0 and are shared by all players and entity types.</summary>
    public EntityId CreateEntityId(PlayerId playerId) => new(LastEntityId++, playerId);

    /// <summary>The system state of this type, created on first access.</summary>
    public T GetSystemState<T>() where T : SystemState, new()
    {
        foreach (var systemState in systemStates)
        {
            if (systemState.GetType() == typeof(T))
                return (T)systemState;
        }

        var created = new T();
        systemStates.Add(created);
        return created;
    }

    /// <summary>Also raises the owner's spawn event for units and monsters.</summary>
    public void AddEntity(IEntity entity)
    {
        switch (entity)
        {
            case MonsterEntity monster:
                Monsters.Add(monster);
                GetPlayerEntity(monster.OwnerId)?.RaiseMonsterSpawned(monster);
                break;
            case UnitEntity unit:
                Units.Add(unit);
                GetPlayerEntity(unit.OwnerId)?.RaiseUnitSpawned(unit);
                break;
            case ProjectileEntity projectile:
                Projectiles.Add(projectile);
                break;
            case PathEffectEntity pathEffect:
                PathEffects.Add(pathEffect);
                break;
            case PlayerEntity player:
                Players.Add(player);
                break;
            case HeroEntity hero:
                Heroes.Add(hero);
                break;
            default:
                CoreLogger.Warning(LoggerSimulation.Simulation_General, $"Can't add unknown entity of type {entity.GetType().Name}");
                break;
        }
    }

    /// <summary>
    /// Removes an entity from the battle and keeps it in <see cref="ToBeDestroyed"/> until its destroy behaviours have finished. False if
    /// there is no such entity.
    /// </summary>
    public bool RemoveEntity(EntityId entityId, EntityType entityType) => entityType switch
    {
        EntityType.Player => Remove(Players, entityId),
        EntityType.Unit => Remove(Units, entityId),
        EntityType.Monster => Remove(Monsters, entityId),
        EntityType.Projectile => Remove(Projectiles, entityId),
        EntityType.Hero => Remove(Heroes, entityId),
        EntityType.PathEffect => Remove(PathEffects, entityId),
        _ => RemoveEntity(entityId),
    };

    /// <summary>Restarts the destroy behaviours of an entity that is already being destroyed.</summary>
    public bool RemoveEntity(EntityId entityId) =>
        Remove(ToBeDestroyed, entityId)
        || Remove(Units, entityId)
        || Remove(Monsters, entityId)
        || Remove(Projectiles, entityId)
        || Remove(PathEffects, entityId)
        || Remove(Heroes, entityId)
        || Remove(Players, entityId);

    /// <summary>Removes all entities of a type at once, without destroy behaviours or messages. Only units raise their owner's removal event.</summary>
    public void RemoveAllEntities(EntityType entityType)
    {
        switch (entityType)
        {
            case EntityType.Unit:
                foreach (var unit in Units)
                    GetPlayerEntity(unit.OwnerId)?.RaiseUnitRemoved(unit);
                Units.Clear();
                break;
            case EntityType.Player:
                Players.Clear();
                break;
            case EntityType.Monster:
                Monsters.Clear();
                break;
            case EntityType.Projectile:
                Projectiles.Clear();
                break;
            case EntityType.Hero:
                Heroes.Clear();
                break;
            case EntityType.PathEffect:
                PathEffects.Clear();
                break;
            case EntityType.Any:
                break;
            default:
                CoreLogger.Warning(LoggerSimulation.Simulation_General, $"Can't clear all entities of type {entityType}");
                break;
        }
    }

    /// <summary>Drops the removed entities whose destroy behaviours have finished.</summary>
    public void CleanupDestroyedEntities()
    {
        for (var i = ToBeDestroyed.Count - 1; i >= 0; i--)
        {
            var entity = ToBeDestroyed[i];
            if (!entity.DestroyBehaviorFinished)
                continue;

            entity.Destroy(BattleStats);
            ToBeDestroyed.RemoveAt(i);
        }
    }

    /// <summary>In order: projectiles, monsters, units, players, heroes, path effects, entities being destroyed.</summary>
    public List<IEntity> GetAllEntities()
    {
        var entities = new List<Entity>();
        GetAllEntities(entities);
        return [.. entities];
    }

    /// <summary>Fills a list that the caller reuses from tick to tick.</summary>
    internal void GetAllEntities(List<Entity> entities)
    {
        entities.Clear();
        entities.AddRange(Projectiles.Items);
        entities.AddRange(Monsters.Items);
        entities.AddRange(Units.Items);
        entities.AddRange(Players.Items);
        entities.AddRange(Heroes.Items);
        entities.AddRange(PathEffects.Items);
        entities.AddRange(ToBeDestroyed.Items);
    }

    public List<IEntity> GetEntities(EntityType entityType)
    {
        var entities = new List<IEntity>();
        AddEntities(entities, entityType, null);
        return entities;
    }

    /// <summary>Adds the entities of a type, optionally only those of one owner.</summary>
    internal void AddEntities(List<IEntity> entities, EntityType entityType, PlayerId? owner)
    {
        switch (entityType)
        {
            case EntityType.Player:
                AddTo(entities, Players.Items, owner);
                break;
            case EntityType.Unit:
                AddTo(entities, Units.Items, owner);
                break;
            case EntityType.Monster:
                AddTo(entities, Monsters.Items, owner);
                break;
            case EntityType.Projectile:
                AddTo(entities, Projectiles.Items, owner);
                break;
            case EntityType.PathEffect:
                AddTo(entities, PathEffects.Items, owner);
                break;
            case EntityType.Any:
                var all = new List<Entity>();
                GetAllEntities(all);
                AddTo<Entity>(entities, CollectionsMarshal.AsSpan(all), owner);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(entityType), entityType, null);
        }
    }

    public List<IEntity> GetEntitiesForPlayer(EntityType entityType, PlayerId playerId)
    {
        var entities = new List<IEntity>();
        AddEntities(entities, entityType, playerId);
        return entities;
    }

    public IEntity? GetEntity(EntityId entityId) =>
        Units.Find(entityId)
        ?? Monsters.Find(entityId)
        ?? Projectiles.Find(entityId)
        ?? Heroes.Find(entityId)
        ?? PathEffects.Find(entityId)
        ?? ToBeDestroyed.Find(entityId)
        ?? (IEntity?)Players.Find(entityId);

    public IEntity? GetEntity(EntityId entityId, EntityType entityType) => entityType switch
    {
        EntityType.Player => Players.Find(entityId),
        EntityType.Unit => Units.Find(entityId),
        EntityType.Monster => Monsters.Find(entityId),
        EntityType.Projectile => Projectiles.Find(entityId),
        EntityType.Hero => Heroes.Find(entityId),
        EntityType.PathEffect => PathEffects.Find(entityId),
        EntityType.ToBeDestroyed => ToBeDestroyed.Find(entityId),
        _ => GetEntity(entityId),
    };

    public bool DoesEntityExist(EntityId entityId) =>
        Units.IndexOf(entityId) >= 0
        || Monsters.IndexOf(entityId) >= 0
        || Projectiles.IndexOf(entityId) >= 0
        || PathEffects.IndexOf(entityId) >= 0
        || Players.IndexOf(entityId) >= 0
        || Heroes.IndexOf(entityId) >= 0;

    public bool DoesEntityExist(EntityId entityId, EntityType entityType) => entityType is EntityType.Any or EntityType.ToBeDestroyed
        ? DoesEntityExist(entityId)
        : GetEntity(entityId, entityType) is not null;

    public PlayerEntity? GetPlayerEntity(PlayerId playerId)
    {
        foreach (var player in Players)
        {
            if (player.OwnerId == playerId)
                return player;
        }

        return null;
    }

    public HeroEntity? GetHeroEntity(PlayerId playerId)
    {
        foreach (var hero in Heroes)
        {
            if (hero.OwnerId == playerId)
                return hero;
        }

        return null;
    }

    public bool HasUnitOnBoard(PlayerId playerId, string unitDefinitionId)
    {
        foreach (var unit in Units)
        {
            if (unit.OwnerId == playerId && unit.DefinitionId == unitDefinitionId)
                return true;
        }

        return false;
    }

    public IReadOnlyCollection<ExperienceGain> GetCurrentExperienceGains(PlayerId playerId) =>
        GetSystemState<ExperienceSystemState>().GetPlayerSystemState(playerId).ExperienceGains;

    public (uint CurrentLevel, uint TotalExperience) GetPlayerExperience(PlayerId playerId)
    {
        var player = GetSystemState<ExperienceSystemState>().GetPlayerSystemState(playerId);
        return (player.CurrentLevel, player.TotalExperience);
    }

    public void AddSimulationMessage(IMessage message) => simulationMessages.Add(message);

    public void ClearSimulationMessages() => simulationMessages.Clear();

    /// <summary>Ends the tick and clears all event subscriptions, which last for one tick.</summary>
    public void OnFrameComplete()
    {
        foreach (var monster in Monsters)
            monster.OnFrameComplete();
        foreach (var unit in Units)
            unit.OnFrameComplete();
        foreach (var player in Players)
            player.OnFrameComplete();
        foreach (var hero in Heroes)
            hero.OnFrameComplete();
        foreach (var pathEffect in PathEffects)
            pathEffect.OnFrameComplete();
        foreach (var entity in ToBeDestroyed)
            entity.OnFrameComplete();
        foreach (var systemState in systemStates)
            systemState.OnFrameComplete();
    }

    /// <summary>Copies everything except the tick's messages.</summary>
    public SimulationState Copy() => new(this);

    IReadOnlyList<IReadOnlyEntity> IReadOnlySimulationState.GetAllEntities() => GetAllEntities();
    IReadOnlyList<IReadOnlyEntity> IReadOnlySimulationState.GetEntities(EntityType entityType) => GetEntities(entityType);
    IReadOnlyEntity? IReadOnlySimulationState.GetEntity(EntityId entityId) => GetEntity(entityId);
    IReadOnlyEntity? IReadOnlySimulationState.GetEntity(EntityId entityId, EntityType entityType) => GetEntity(entityId, entityType);
    IReadOnlyPlayerEntity? IReadOnlySimulationState.GetPlayerEntity(PlayerId playerId) => GetPlayerEntity(playerId);
    IReadOnlyHeroEntity? IReadOnlySimulationState.GetHeroEntity(PlayerId playerId) => GetHeroEntity(playerId);

    static void AddTo<T>(List<IEntity> entities, ReadOnlySpan<T> candidates, PlayerId? owner) where T : Entity
    {
        if (owner is null)
        {
            entities.AddRange(candidates);
            return;
        }

        foreach (var entity in candidates)
        {
            if (entity.OwnerId == owner)
                entities.Add(entity);
        }
    }

    bool Remove<T>(EntityList<T> list, EntityId entityId) where T : Entity
    {
        var index = list.IndexOf(entityId);
        if (index < 0)
            return false;

        Entity entity = list[index];
        entity.MarkForDestroy();
        list.RemoveAt(index);
        ToBeDestroyed.Add(entity);

        if (entity is UnitEntity unit)
            GetPlayerEntity(unit.OwnerId)?.RaiseUnitRemoved(unit);
        if (entity is MonsterEntity { IsBoss: true } boss)
            AddSimulationMessage(new SimulationMessages.BossRemovedMessage(entityId.PlayerId, boss.DefinitionId, (int)boss.Health.NonNegativeValue));
        return true;
    }
}
