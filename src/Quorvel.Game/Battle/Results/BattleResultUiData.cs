using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>How a battle against an opponent ended.</summary>
/// <param name="WinStreakBonus">Added to the changes; empty without a streak.</param>
public sealed record BattleResultUiData(bool IsWin, IReadOnlyList<ResourceVO> ResourceChanges, IReadOnlyList<ResourceVO> WinStreakBonus) : IUiData;

/// <summary>How a battle against monsters ended.</summary>
/// <param name="LadderStep">The step whose rewards the player can claim next.</param>
public sealed record PvEBattleResultUiData(bool IsVictory, LadderStep? LadderStep, bool IsReplay) : IUiData;
