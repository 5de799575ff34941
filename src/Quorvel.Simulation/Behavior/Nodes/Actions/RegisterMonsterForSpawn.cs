using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Sends a monster to a player, through the player's spawn queue or immediately.</summary>
public sealed class RegisterMonsterForSpawnDefinition : Definition
{
    public bool InstantSpawn { get; init; }

    internal override Node CreateNode() => new RegisterMonsterForSpawnNode(InstantSpawn);
}

sealed class RegisterMonsterForSpawnNode(bool instantSpawn) : ActionNode(PortId.SpawnedEntity), IValueProvider<IEntity?>
{
    readonly Input<IEntity?> playerEntity = new(PortId.PlayerEntity);
    readonly Input<string?> monsterDefinitionId = new(PortId.MonsterDefinitionId);
    readonly Input<int> health = new(PortId.Health);
    readonly Input<bool> useHitPointFactor = new(PortId.UseHitPointFactor);
    readonly Input<bool> respawnOnEnemy = new(PortId.RespawnOnEnemy);
    readonly Input<bool> manaOnDeath = new(PortId.ManaOnDeath);
    readonly Input<Fix64> position = new(PortId.Position);
    readonly Input<byte> pathId = new(PortId.PathId);

    public override Input[] Inputs =>
        [playerEntity, monsterDefinitionId, health, useHitPointFactor, respawnOnEnemy, manaOnDeath, position, pathId];

    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetState<LatestEntity>(context).Id);

    protected override void Act(BehaviorTickData context)
    {
        // Battles without an opponent have no player to receive it.
        if (playerEntity.Read(context, context.OwnEntity) is not { } receiver)
        {
            GetState<LatestEntity>(context).Id = EntityId.Invalid;
            return;
        }

        var monsterId = monsterDefinitionId.Read(context, null) ?? BehaviorConstants.DefaultMonsterPlaceholder;
        var respawns = respawnOnEnemy.Read(context, true);
        if (instantSpawn)
            Spawn(context, receiver.OwnerId, monsterId, respawns);
        else
            context.State.GetSystemState<WaveSystemState>().AddMonsterToSpawnQueue(receiver.OwnerId, monsterId, respawns);
    }

    void Spawn(BehaviorTickData context, PlayerId playerId, string monsterId, bool respawns)
    {
        var path = pathId.Read(context, 0);
        if (!context.PositionProvider.TryGetOwnPathLength(path, out var pathLength))
        {
            CoreLogger.Error(
                LoggerSimulation.Simulation_Behavior,
                $"RegisterMonsterForSpawnNode tried to insta-spawn monster on a non-existent path id {path}");
            return;
        }

        var wave = context.State.GetSystemState<WaveSystemState>();
        var monster = EntityFactory.CreateMonsterEntity(
            context.BattleDataProvider,
            context.BalancingDataProvider,
            context.State.CreateEntityId(playerId),
            context.Tick,
            context.BalancingDataProvider.Get<MonsterDefinition>(monsterId),
            position: position.Read(context, Fix64.Zero),
            baseHealth: health.Read(context, wave.MonsterBaseHealth),
            baseSpeed: context.BattleDataProvider.GetMonsterBaseSpeed(pathLength),
            respawnOnEnemy: respawns,
            pathId: path,
            originalWave: wave.CurrentWave,
            manaOnDeath: manaOnDeath.Read(context, true),
            useHitPointFactor: useHitPointFactor.Read(context, true));
        GetState<LatestEntity>(context).Id = monster.EntityId;
        context.State.AddEntity(monster);
    }
}

public static class BehaviorConstants
{
    /// <summary>Stands for the default monster in a spawn queue.</summary>
    public const string DefaultMonsterPlaceholder = "__DEFAULT_MONSTER__";
}
