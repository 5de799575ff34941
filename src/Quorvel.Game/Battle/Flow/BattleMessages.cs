using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>
/// Messages within a battle. The player, the bot and tutorials send commands, which take effect
/// in the tick that they name: that of the simulation's current frame.
/// </summary>
public static class BattleMessages
{
    /// <param name="ExecutionTick">Commands for any tick but the current frame's are rejected.</param>
    public abstract record DebugRollbackMessage(uint ExecutionTick) : IMessage;

    /// <param name="UnitIndex">The index in the deck, or −1 for the next unit in turn, on a random slot.</param>
    public sealed record SpawnUnitMessage(uint ExecutionTick, PlayerId PlayerId, string UnitDefinitionId, UnitPosition Position, int UnitIndex)
        : DebugRollbackMessage(ExecutionTick);

    public sealed record MergeUnitsMessage(
        uint ExecutionTick,
        PlayerId PlayerId,
        EntityId StartUnitId,
        UnitPosition StartPosition,
        EntityId EndUnitId,
        UnitPosition EndPosition) : DebugRollbackMessage(ExecutionTick);

    /// <summary>Merges a new unit directly into one on the board.</summary>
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

    /// <param name="ButtonIndex">The index of the skip button.</param>
    public sealed record SkipWarmupMessage(uint ExecutionTick, PlayerId PlayerId, int ButtonIndex) : DebugRollbackMessage(ExecutionTick);

    public sealed record BuySlotBuffMessage(uint ExecutionTick, PlayerId PlayerId, UnitPosition Position) : DebugRollbackMessage(ExecutionTick);

    // ------------------------------------------------------------------ lifecycle of a match

    public sealed record MatchContextCreatedMessage : IMessage;

    /// <summary>A game server has found an opponent.</summary>
    public sealed record MatchOpponentFound(IMatch? Match) : IMessage;

    /// <summary>The first frame exists, but the simulation isn't running yet.</summary>
    public sealed record SimulationInitialized : IMessage;

    /// <summary>Starts the simulation.</summary>
    public sealed record StartMatchMessage : IMessage;

    /// <summary>A match was set up, or restarted.</summary>
    public sealed record MatchStartedMessage(BattleType BattleType) : IMessage;

    public sealed record PauseBattleMessage(bool IsPaused) : IMessage;

    public sealed record EnableObjectivesMessage : IMessage;

    /// <summary>Restarts the same battle.</summary>
    public sealed record RestartBattleMessage : IMessage;

    /// <summary>Sent once per match.</summary>
    public sealed record MatchEndedMessage(MatchEndData Data) : IMessage;

    /// <summary>The result has been applied to the player's progress.</summary>
    public sealed record MatchPersistedMessage(MatchEndData Data) : IMessage;

    /// <param name="Callback">Must be called exactly once, even if there are no monsters left.</param>
    public sealed record TriggerKillAllMonstersAnimationMessage(Action Callback) : IMessage;

    /// <param name="SelectedPowerUps">Those of the local player.</param>
    public readonly record struct MatchEndData(PlayerId WinningPlayerId, IReadOnlyBattleStats BattleStats, IReadOnlyList<string> SelectedPowerUps);

    // ------------------------------------------------------------------ state of the players, at most once per frame, on change

    public sealed record PlayerHealthChangedMessage(PlayerId PlayerId, int NewHealth, int OldHealth) : IMessage;

    public sealed record PlayerManaChangedMessage(PlayerId PlayerId, int NewMana, bool IsInitialValue) : IMessage;

    public sealed record PlayerShieldChangedMessage(PlayerId PlayerId, int NewShield, int OldShield) : IMessage;

    /// <summary>The cost of the next unit.</summary>
    public sealed record UnitCostChangedMessage(PlayerId PlayerId, int NewCost) : IMessage;

    public sealed record UnitManaPowerUpLevelChangedMessage(PlayerId PlayerId, string UnitDefinitionId, int NewLevel) : IMessage;

    /// <param name="UnitSpawned">Whether there are more units than before.</param>
    public sealed record UnitsChangedMessage(PlayerId PlayerId, bool UnitSpawned) : IMessage;

    public sealed record SpellCastMessage(PlayerId PlayerId, SpellDefinition SpellDefinition, long Amount) : IMessage;

    // ------------------------------------------------------------------ the bot

    /// <summary>A strategy proposes an action.</summary>
    public sealed record AddBotActionMessage(PlayerId PlayerId, BotAction Action) : IMessage;

    /// <summary>The bot's board is full, so it should merge units.</summary>
    public sealed record BotStrategyNudgeMessage(PlayerId PlayerId) : IMessage;

    // ------------------------------------------------------------------ between board, buttons and tutorials

    public sealed record UnitViewSpawnedMessage(PlayerId PlayerId, UnitPosition Position, UnitView View) : IMessage;

    /// <summary>The player tried to place a unit on a full board.</summary>
    public sealed record NoRoomForUnitMessage : IMessage;

    public sealed record ToggleBattleUIVisibilityMessage(bool IsVisible) : IMessage;

    public sealed record PowerUpSelectionReadyForInteractionMessage : IMessage;

    /// <summary>A unit is being dragged from its button.</summary>
    /// <param name="DragStartPosition">In screen coordinates.</param>
    public sealed record PrepareUnitSpawn(Vector2 DragStartPosition, int UnitIndex, UnitDefinition UnitDefinition) : IMessage;

    /// <summary>A unit's button was tapped. The next tap selects the slot.</summary>
    public sealed record PrepareUnitSpawnOnTap(int UnitIndex, UnitDefinition UnitDefinition) : IMessage;

    public sealed record EndUnitSpawnOnTap : IMessage;

    public sealed record UnitInteractionUnitDropMessage(bool ValidDrop) : IMessage;

    public sealed record ShowSlotBuffInfoMessage(UnitPosition Position, UnitSlotBuff UnitSlotBuff) : IMessage;

    public sealed record HideSlotBuffInfoMessage : IMessage;
}
