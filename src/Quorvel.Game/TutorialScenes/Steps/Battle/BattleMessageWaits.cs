using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.TutorialScenes;

/// <summary>Ignores the opponent's upgrades.</summary>
sealed class WaitForManaPowerUpTriggeredStep : WaitForMessageStep<BattleMessages.ManaPowerUpMessage>
{
    [Inject] readonly IPlayerProvider playerProvider = null!;
    protected override bool IsMeant(BattleMessages.ManaPowerUpMessage message) => message.PlayerId == playerProvider.GetOwnPlayerId();
}

/// <summary>Only a victory counts, because the player retries after a defeat.</summary>
sealed class WaitForMatchEndedMessageStep : WaitForMessageStep<BattleMessages.MatchEndedMessage>
{
    [Inject] readonly IPlayerProvider playerProvider = null!;
    protected override bool IsMeant(BattleMessages.MatchEndedMessage message) => message.Data.WinningPlayerId == playerProvider.GetOwnPlayerId();
}

/// <summary>Merges of both players count.</summary>
sealed class WaitForUnitsMergedStep : WaitForMessageStep<BattleMessages.MergeUnitsMessage>;

sealed class WaitForPowerUpExperienceLevelUnlockedStep : WaitForMessageStep<SimulationMessages.PowerUpExperienceLevelUnlocked>;
