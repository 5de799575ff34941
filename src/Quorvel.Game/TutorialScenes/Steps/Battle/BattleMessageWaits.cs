using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.TutorialScenes;

/// <summary>The opponent's upgrades do not count.</summary>
sealed class WaitForManaPowerUpTriggeredStep : WaitForMessageStep<BattleMessages.ManaPowerUpMessage>
{
    [Inject] readonly IPlayerProvider playerProvider = null!;
    protected override bool IsMeant(BattleMessages.ManaPowerUpMessage message) => message.PlayerId == playerProvider.GetOwnPlayerId();
}

/// <summary>Only a victory ends it: whoever has lost tries again.</summary>
sealed class WaitForMatchEndedMessageStep : WaitForMessageStep<BattleMessages.MatchEndedMessage>
{
    [Inject] readonly IPlayerProvider playerProvider = null!;
    protected override bool IsMeant(BattleMessages.MatchEndedMessage message) => message.Data.WinningPlayerId == playerProvider.GetOwnPlayerId();
}

/// <summary>Anybody's merge counts.</summary>
sealed class WaitForUnitsMergedStep : WaitForMessageStep<BattleMessages.MergeUnitsMessage>;

sealed class WaitForPowerUpExperienceLevelUnlockedStep : WaitForMessageStep<SimulationMessages.PowerUpExperienceLevelUnlocked>;
