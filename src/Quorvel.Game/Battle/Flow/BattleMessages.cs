using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>
/// What the parts of a battle tell each other. Whoever plays gives commands: the player's fingers, the bot, a tutorial. They take effect
/// in the tick that they name, which is the driver's current frame.
/// </summary>
public static class BattleMessages
{
    /// <param name="ExecutionTick">Another tick than the current frame's is refused.</param>
    public abstract record DebugRollbackMessage(uint ExecutionTick) : IMessage;

    /// <param name="UnitIndex">The place in the deck; −1 for the unit that is due, on a random slot.</param>
    public sealed record SpawnUnitMessage(uint ExecutionTick, PlayerId PlayerId, string UnitDefinitionId, UnitPosition Position, int UnitIndex)
        : DebugRollbackMessage(ExecutionTick);

    public sealed record MergeUnitsMessage(
        uint ExecutionTick,
        PlayerId PlayerId,
        EntityId StartUnitId,
        UnitPosition StartPosition,
        EntityId EndUnitId,
        UnitPosition EndPosition) : DebugRollbackMessage(ExecutionTick);

    /// <summary>A new unit goes straight into one that stands on the board.</summary>
    public sealed record InstantMergeUnitMessage(
        uint ExecutionTick,
        PlayerId PlayerId,
        string UnitDefinitionId,
        int UnitIndex,
        EntityId EndUnitId,
        UnitPosition Position) : DebugRollbackMessage(ExecutionTick);

    public sealed record ManaPowerUpMessage(uint ExecutionTick, PlayerId PlayerId, string UnitDefinitionId)
        : DebugRollbackMessage(ExecutionTick);

    public sealed record PowerUpSelectMessage(uint ExecutionTick, PlayerId PlayerId, PlayerPowerUpInfo PowerUpInfo, uint WaveId)
        : DebugRollbackMessage(ExecutionTick);

    public sealed record UseSpellMessage(uint ExecutionTick, PlayerId PlayerId, string SpellDefinitionId) : DebugRollbackMessage(ExecutionTick);

    public sealed record UseHeroAbilityMessage(uint ExecutionTick, PlayerId PlayerId) : DebugRollbackMessage(ExecutionTick);

    public sealed record SurrenderMessage(uint ExecutionTick, PlayerId PlayerId) : DebugRollbackMessage(ExecutionTick);

    public sealed record SellUnitMessage(uint ExecutionTick, PlayerId PlayerId, EntityId SellUnitId) : DebugRollbackMessage(ExecutionTick);

    /// <param name="ButtonIndex">Which of the skip buttons was pressed.</param>
    public sealed record SkipWarmupMessage(uint ExecutionTick, PlayerId PlayerId, int ButtonIndex) : DebugRollbackMessage(ExecutionTick);

    public sealed record BuySlotBuffMessage(uint ExecutionTick, PlayerId PlayerId, UnitPosition Position) : DebugRollbackMessage(ExecutionTick);

    // ------------------------------------------------------------------ from the first to the last moment of a match

    public sealed record MatchContextCreatedMessage : IMessage;

    /// <summary>A game server found somebody to play against.</summary>
    public sealed record MatchOpponentFound(IMatch? Match) : IMessage;

    /// <summary>The first frame exists; nothing moves yet.</summary>
    public sealed record SimulationInitialized : IMessage;

    /// <summary>Asks for the first tick.</summary>
    public sealed record StartMatchMessage : IMessage;

    /// <summary>A match was set up, or set up again.</summary>
    public sealed record MatchStartedMessage(BattleType BattleType) : IMessage;

    public sealed record PauseBattleMessage(bool IsPaused) : IMessage;

    public sealed record EnableObjectivesMessage : IMessage;

    /// <summary>Plays the same battle from the start.</summary>
    public sealed record RestartBattleMessage : IMessage;

    /// <summary>Once for each match.</summary>
    public sealed record MatchEndedMessage(MatchEndData Data) : IMessage;

    /// <summary>The result counts.</summary>
    public sealed record MatchPersistedMessage(MatchEndData Data) : IMessage;

    /// <param name="Callback">To be called exactly once, also when there is no monster left to die.</param>
    public sealed record TriggerKillAllMonstersAnimationMessage(Action Callback) : IMessage;

    /// <param name="SelectedPowerUps">Of the own player.</param>
    public readonly record struct MatchEndData(PlayerId WinningPlayerId, IReadOnlyBattleStats BattleStats, IReadOnlyList<string> SelectedPowerUps);

    // ------------------------------------------------------------------ how the players stand, once a frame where it changed

    public sealed record PlayerHealthChangedMessage(PlayerId PlayerId, int NewHealth, int OldHealth) : IMessage;

    public sealed record PlayerManaChangedMessage(PlayerId PlayerId, int NewMana, bool IsInitialValue) : IMessage;

    public sealed record PlayerShieldChangedMessage(PlayerId PlayerId, int NewShield, int OldShield) : IMessage;

    /// <summary>Of the next unit.</summary>
    public sealed record UnitCostChangedMessage(PlayerId PlayerId, int NewCost) : IMessage;

    public sealed record UnitManaPowerUpLevelChangedMessage(PlayerId PlayerId, string UnitDefinitionId, int NewLevel) : IMessage;

    /// <param name="UnitSpawned">There are more than before.</param>
    public sealed record UnitsChangedMessage(PlayerId PlayerId, bool UnitSpawned) : IMessage;

    public sealed record SpellCastMessage(PlayerId PlayerId, SpellDefinition SpellDefinition, long Amount) : IMessage;

    // ------------------------------------------------------------------ inside the bot

    /// <summary>A strategy proposes what to do next.</summary>
    public sealed record AddBotActionMessage(PlayerId PlayerId, BotAction Action) : IMessage;

    /// <summary>The board is full: somebody should merge.</summary>
    public sealed record BotStrategyNudgeMessage(PlayerId PlayerId) : IMessage;

    // ------------------------------------------------------------------ between board, buttons and tutorials

    public sealed record UnitViewSpawnedMessage(PlayerId PlayerId, UnitPosition Position, UnitView View) : IMessage;

    /// <summary>The player wanted another unit, and the board is full: merging would make room.</summary>
    public sealed record NoRoomForUnitMessage : IMessage;

    public sealed record ToggleBattleUIVisibilityMessage(bool IsVisible) : IMessage;

    public sealed record PowerUpSelectionReadyForInteractionMessage : IMessage;

    /// <summary>A finger drags a unit out of its button.</summary>
    /// <param name="DragStartPosition">On the screen.</param>
    public sealed record PrepareUnitSpawn(Vector2 DragStartPosition, int UnitIndex, UnitDefinition UnitDefinition) : IMessage;

    /// <summary>A unit's button was tapped: the next tap chooses the slot.</summary>
    public sealed record PrepareUnitSpawnOnTap(int UnitIndex, UnitDefinition UnitDefinition) : IMessage;

    public sealed record EndUnitSpawnOnTap : IMessage;

    public sealed record UnitInteractionUnitDropMessage(bool ValidDrop) : IMessage;

    public sealed record ShowSlotBuffInfoMessage(UnitPosition Position, UnitSlotBuff UnitSlotBuff) : IMessage;

    public sealed record HideSlotBuffInfoMessage : IMessage;
}
