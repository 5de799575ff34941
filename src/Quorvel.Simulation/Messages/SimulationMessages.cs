using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The events of a tick. The game publishes them after the tick, each under its own type. They may reference live objects of the battle.</summary>
public static class SimulationMessages
{
    public sealed class WaveStartedMessage(uint wave) : IMessage
    {
        public uint Wave { get; } = wave;
    }

    public sealed class WavePhaseStartedMessage(uint wave, WaveSystemWavePhase phase) : IMessage
    {
        public uint Wave { get; } = wave;
        public WaveSystemWavePhase Phase { get; } = phase;
    }

    public sealed class WavePhaseEndedMessage(uint wave, WaveSystemWavePhase phase) : IMessage
    {
        public uint Wave { get; } = wave;
        public WaveSystemWavePhase Phase { get; } = phase;
    }

    /// <summary>Sent for each player, because players complete a wave independently.</summary>
    public sealed class WaveCompletedMessage(uint wave) : IMessage
    {
        public uint Wave { get; } = wave;
    }

    /// <summary>A power-up was chosen by a player, or at random for a player who did not choose.</summary>
    public sealed class PowerUpSelectedMessage(
        PlayerId playerId,
        PlayerPowerUpInfo powerUpInfo,
        bool hasSkippedPowerUpSelection,
        IReadOnlyList<PlayerPowerUpInfo> availablePowerUps) : IMessage
    {
        public PlayerId PlayerId { get; } = playerId;
        public PlayerPowerUpInfo PowerUpInfo { get; } = powerUpInfo;
        public bool HasSkippedPowerUpSelection { get; } = hasSkippedPowerUpSelection;
        public IReadOnlyList<PlayerPowerUpInfo> AvailablePowerUps { get; } = availablePowerUps;
    }

    /// <summary>The power-ups chosen for the wave have taken effect.</summary>
    public sealed class PowerUpsAppliedMessage(IReadOnlyDictionary<PlayerId, PlayerPowerUpInfo> selectedPowerUps) : IMessage
    {
        public IReadOnlyDictionary<PlayerId, PlayerPowerUpInfo> SelectedPowerUps { get; } = selectedPowerUps;
    }

    /// <summary>A power-up that lasts one wave has ended.</summary>
    public sealed class PowerUpRemovedMessage(PlayerId playerId, string removedPowerUp) : IMessage
    {
        public PlayerId PlayerId { get; } = playerId;
        public string RemovedPowerUp { get; } = removedPowerUp;
    }

    /// <summary>Without an entity, the effect is shown on its own.</summary>
    public sealed class VisualEffectMessage(VisualEffect visualEffect, EntityId entityId = default, EntityType entityType = EntityType.Player) : IMessage
    {
        public VisualEffect VisualEffect { get; } = visualEffect;
        public EntityId EntityId { get; } = entityId;
        public EntityType EntityType { get; } = entityType;
    }

    public sealed class TriggerAnimationMessage(EntityId entityId, int animationId) : IMessage
    {
        public EntityId EntityId { get; } = entityId;
        public int AnimationId { get; } = animationId;
    }

    /// <summary>A spell flies to an entity or to a position on the screen.</summary>
    public sealed class TriggerSpellAnimationMessage : IMessage
    {
        public TriggerSpellAnimationMessage(PlayerId playerId, string definitionId, EntityId entityId)
        {
            PlayerId = playerId;
            DefinitionId = definitionId;
            EntityId = entityId;
        }

        public TriggerSpellAnimationMessage(PlayerId playerId, string definitionId, TargetId targetId)
        {
            PlayerId = playerId;
            DefinitionId = definitionId;
            EntityId = EntityId.Invalid;
            TargetId = targetId;
        }

        public PlayerId PlayerId { get; }

        /// <summary>The spell's id.</summary>
        public string DefinitionId { get; }

        public EntityId EntityId { get; }
        public TargetId TargetId { get; }
    }

    /// <summary>A shield given by a power-up was added or removed.</summary>
    public sealed class PowerUpShieldChangedMessage(PlayerId playerId, string sourceDefinitionId) : IMessage
    {
        public PlayerId PlayerId { get; } = playerId;
        public string SourceDefinitionId { get; } = sourceDefinitionId;
    }

    public sealed class FrenzyModeToggledMessage(bool isActive) : IMessage
    {
        public bool IsActive { get; } = isActive;
    }

    public sealed class FrenzyModeKillMessage(PlayerId playerId, int killCount) : IMessage
    {
        public PlayerId PlayerId { get; } = playerId;
        public int KillCount { get; } = killCount;
    }

    public sealed class BossSpawnedMessage(PlayerId playerId, string bossDefinitionId, int bossStartHp, int remainingMonstersHp) : IMessage
    {
        public PlayerId PlayerId { get; } = playerId;
        public string BossDefinitionId { get; } = bossDefinitionId;

        /// <summary>The health of the player's remaining monsters, which is included in <see cref="BossStartHp"/>.</summary>
        public int RemainingMonstersHp { get; } = remainingMonstersHp;

        public int BossStartHp { get; } = bossStartHp;
    }

    public sealed class BossRemovedMessage(PlayerId playerId, string bossDefinitionId, int bossFinalHp) : IMessage
    {
        public PlayerId PlayerId { get; } = playerId;
        public string BossDefinitionId { get; } = bossDefinitionId;

        /// <summary>Never below 0.</summary>
        public int BossFinalHp { get; } = bossFinalHp;
    }

    public sealed class UnitSoldMessage(string unitDefinitionId, long manaGain, UnitPosition unitPosition) : IMessage
    {
        public long ManaGain { get; } = manaGain;
        public string UnitDefinitionId { get; } = unitDefinitionId;
        public UnitPosition UnitPosition { get; } = unitPosition;
    }

    /// <summary>The monsters that were removed to make room for the boss.</summary>
    public sealed class MonstersClearedMessage(IReadOnlyList<MonsterEntity> monsters) : IMessage
    {
        public IReadOnlyList<MonsterEntity> Monsters { get; } = monsters;
    }

    public sealed class WarmupCanBeSkippedMessage(uint durationInTicks) : IMessage
    {
        public uint DurationInTicks { get; } = durationInTicks;
    }

    public sealed class WarmupSkippedMessage(int buttonIndex, long finalManaReward) : IMessage
    {
        public int ButtonIndex { get; } = buttonIndex;
        public long FinalManaReward { get; } = finalManaReward;
    }

    public sealed class ObjectiveManaRewardGained(BattleObjective objective, int manaReward) : IMessage
    {
        public BattleObjective Objective { get; } = objective;
        public int ManaReward { get; } = manaReward;
    }

    /// <summary>A player's experience reached a level that offers a power-up.</summary>
    public sealed class PowerUpExperienceLevelUnlocked(PlayerId playerId, uint oldLevel, uint newLevel) : IMessage
    {
        public PlayerId PlayerId { get; } = playerId;
        public uint OldLevel { get; } = oldLevel;
        public uint NewLevel { get; } = newLevel;
    }

    public sealed class UnitsMergedMessage(PlayerId playerId) : IMessage
    {
        public PlayerId PlayerId { get; } = playerId;
    }
}

/// <summary>Identifies a position on the screen that animations fly to. The battle only passes it on.</summary>
public readonly record struct TargetId(int Id, int Group);
