using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Battle;

/// <summary>Lets the tutorial of a battle begin and end with it.</summary>
public sealed class BattleTutorialHandler(
    IMessageHubService messageHubService,
    ITutorialService? tutorialService,
    ITutorialDataProvider tutorialDataProvider,
    IBattleSimulationDataProvider battleSimulationDataProvider,
    IPlayerProvider playerProvider) : IInitializable, IDisposable
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    public void Initialize()
    {
        messageHubService.Subscribe<BattleMessages.MatchStartedMessage>(_ => TriggerTutorial("OnMatchStarted"), this);
        messageHubService.Subscribe<BattleMessages.MatchEndedMessage>(OnMatchEnded, this);
        messageHubService.Subscribe<BattleMessages.RestartBattleMessage>(_ => TriggerTutorial("OnBattleRestarted"), this);
    }

    public void Dispose() => messageHubService.UnsubscribeAll(this);

    void TriggerTutorial(string occasion)
    {
        var key = battleSimulationDataProvider.GetMatchContext().TutorialKey;
        logger.Log($"BattleTutorialHandler::{occasion}: TutorialKey = \"{key}\"");
        tutorialService?.TryTutorialTrigger(key);
    }

    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        var key = battleSimulationDataProvider.GetMatchContext().TutorialKey;
        if (!tutorialDataProvider.IsTutorialRunning(key))
            return;

        // These two tell their story on after a victory.
        var isWin = message.Data.WinningPlayerId == playerProvider.GetOwnPlayerId();
        if (!isWin || key is not (TutorialKeys.FirstBattle or TutorialKeys.BossFightAct1))
            tutorialService?.StopTutorial(forceCloseAllRelevantPanels: true);
    }
}
