using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Creates the entities of a battle. The caller adds them to the state.</summary>
public static class EntityFactory
{
    /// <summary>Players have no definition in game design.</summary>
    public const string PlayerEntityDummyDefinitionId = "Player";

    /// <summary>Overload for behaviour nodes.</summary>
    public static UnitEntity CreateUnitEntity(
        BehaviorTickData behaviorTickData,
        PlayerId ownerId,
        string unitDefinitionId,
        int cardLevel,
        int mergeRank,
        int manaPowerUp,
        UnitPosition position,
        bool recordCreation,
        ChangeContext? changeContext) => CreateUnitEntity(
            behaviorTickData.BalancingDataProvider,
            behaviorTickData.BattleDataProvider,
            behaviorTickData.PositionProvider,
            behaviorTickData.State,
            ownerId,
            behaviorTickData.Tick,
            unitDefinitionId,
            cardLevel,
            mergeRank,
            manaPowerUp,
            position,
            recordCreation,
            changeContext);

    /// <param name="recordCreation">Whether to record the unit as the player's latest. Only applies to units in the deck.</param>
    public static UnitEntity CreateUnitEntity(
        IBalancingDataProvider balancingDataProvider,
        IBattleSimulationDataProvider battleDataProvider,
        IPositionProvider positionProvider,
        SimulationState simulationState,
        PlayerId playerId,
        uint tick,
        string unitDefinitionId,
        int cardLevel,
        int mergeRank,
        int manaPowerUp,
        UnitPosition position,
        bool recordCreation,
        ChangeContext? changeContext)
    {
        var attackSpeed = balancingDataProvider.GetUnitValue(
            AttackSpeedComponent.AttackSpeedVariableName, unitDefinitionId, cardLevel, mergeRank, manaPowerUp);
        var owner = GetMatchPlayer(battleDataProvider, playerId);
        var data = new UnitEntityData(
            simulationState.CreateEntityId(playerId),
            tick,
            unitDefinitionId,
            position,
            mergeRank,
            manaPowerUp,
            cardLevel,
            changeContext,
            GlobalBattleConfig.CriticalHitChance,
            owner.CriticalDamage);
        if (recordCreation)
            RecordUnitCreation(unitDefinitionId, mergeRank, playerId, simulationState, battleDataProvider);

        var unit = new UnitEntity(data, unitDefinitionId, battleDataProvider.GetBehaviors(unitDefinitionId), attackSpeed);
        ApplyUnitSlotModifier(positionProvider, tick, unit);
        return unit;
    }

    public static HeroEntity CreateHeroEntity(EntityId entityId, uint createdAt, HeroData heroData) =>
        new(new EntityData(entityId, createdAt, heroData.DefinitionId, false), heroData);

    public static PlayerEntity CreatePlayerEntity(
        IBattleDataProvider battleDataProvider,
        EntityId entityId,
        uint createdAt,
        IReadOnlyList<UnitCardData> deck,
        IReadOnlyList<BattleSpellData> initialSpellData) => new(
            new EntityData(entityId, createdAt, PlayerEntityDummyDefinitionId, false),
            battleDataProvider.GetPlayerStartHealth(),
            battleDataProvider.GetPlayerStartMana(),
            deck,
            initialSpellData);

    /// <param name="position">From 0 at the start of the path to 1 at its end.</param>
    /// <param name="baseSpeed">The fraction of the path that a monster with speed factor 1 covers per tick.</param>
    /// <param name="useHitPointFactor">False if <paramref name="baseHealth"/> is already the final health.</param>
    public static MonsterEntity CreateMonsterEntity(
        IBattleSimulationDataProvider battleDataProvider,
        IBalancingDataProvider balancingDataProvider,
        EntityId entityId,
        uint createdAt,
        MonsterDefinition monsterDefinition,
        Fix64 position,
        int baseHealth,
        Fix64 baseSpeed,
        bool respawnOnEnemy,
        byte pathId,
        uint originalWave,
        bool manaOnDeath,
        bool useHitPointFactor)
    {
        var id = monsterDefinition.DefinitionId;
        var health = useHitPointFactor ? GetMonsterHealth(balancingDataProvider, id, baseHealth) : baseHealth;
        return new MonsterEntity(
            new MonsterEntityData(entityId, createdAt, id, respawnOnEnemy, manaOnDeath),
            originalWave,
            id,
            battleDataProvider.GetBehaviors(id),
            position,
            pathId,
            health,
            baseSpeed * balancingDataProvider.GetMonsterValue("speedFactor", id),
            monsterDefinition.Category);
    }

    /// <summary>The wave's base health multiplied by the monster's hit point factor.</summary>
    public static int GetMonsterHealth(IBalancingDataProvider balancingDataProvider, string definitionId, int baseHealth) =>
        (int)(baseHealth * balancingDataProvider.GetMonsterValue("hitPointFactor", definitionId));

    /// <summary>The behaviours act on behalf of no entity until the caller sets one.</summary>
    public static PathEffectEntity CreatePathEffectEntity(
        IBattleSimulationDataProvider battleDataProvider,
        EntityId entityId,
        uint createdAt,
        string definitionId,
        byte pathId) => new(
            new EntityData(entityId, createdAt, definitionId, false),
            definitionId,
            battleDataProvider.GetBehaviors(definitionId),
            pathId);

    /// <param name="sourceEntityData">The shooter's data. The projectile uses a copy, so later changes to the shooter do not affect it.</param>
    /// <param name="targetEntity">Only used if the projectile targets an entity.</param>
    /// <param name="speed">The fraction of the flight covered per tick.</param>
    public static ProjectileEntity CreateProjectileEntity(
        IBattleSimulationDataProvider battleDataProvider,
        EntityId entityId,
        uint createdAt,
        string definitionId,
        EntityData sourceEntityData,
        AttackTargetType targetType,
        IReadOnlyEntity? targetEntity,
        Fix64 targetPosition,
        byte pathId,
        Fix64 speed)
    {
        var behaviors = battleDataProvider.GetBehaviors(definitionId);
        behaviors.ActFor(sourceEntityData);
        var data = new ProjectileEntityData(
            entityId,
            createdAt,
            definitionId,
            targetType,
            sourceEntityData.EntityId,
            targetType == AttackTargetType.Entity ? targetEntity!.EntityId : EntityId.Invalid,
            targetPosition,
            pathId);
        return new ProjectileEntity(data, definitionId, behaviors, speed);
    }

    static void RecordUnitCreation(
        string unitDefinitionId,
        int mergeRank,
        PlayerId ownerId,
        SimulationState state,
        IBattleSimulationDataProvider battleDataProvider)
    {
        var deck = GetMatchPlayer(battleDataProvider, ownerId).Deck;
        for (var i = 0; i < deck.Count; i++)
        {
            if (deck[i].DefinitionId != unitDefinitionId)
                continue;

            state.GetSystemState<SpawnUnitActionSystemState>().GetPlayerSystemState(ownerId).RecordUnitCreation(i, mergeRank);
            return;
        }
    }

    /// <summary>Does not check that the slot's buff was bought. The game makes sure of that.</summary>
    static void ApplyUnitSlotModifier(IPositionProvider positionProvider, uint tick, UnitEntity unit)
    {
        if (positionProvider.GetUnitSlotModifier(unit.Position, unit.OwnerId) is { } buff)
            unit.AddModifier(new ValueModifier<Fix64>(tick, EntityId.Invalid, buff.ModifierTag, (Fix64)buff.Value));
    }

    static MatchPlayer GetMatchPlayer(IBattleSimulationDataProvider battleDataProvider, PlayerId playerId) =>
        battleDataProvider.GetMatchContext().GetPlayer(playerId)
        ?? throw new InvalidOperationException($"Player {playerId} does not take part in the battle.");
}
