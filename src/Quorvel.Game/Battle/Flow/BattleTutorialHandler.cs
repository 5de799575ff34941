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

    TutorialKeys battleTutorial;

    public void Initialize()
    {
        messageHubService.Subscribe<BattleMessages.MatchStartedMessage>(_ => TriggerTutorial("OnMatchStarted"), this);
        messageHubService.Subscribe<BattleMessages.MatchEndedMessage>(OnMatchEnded, this);
        messageHubService.Subscribe<BattleMessages.RestartBattleMessage>(_ => TriggerTutorial("OnBattleRestarted"), this);
    }

    /// <summary>Its steps would wait for a battle that is gone.</summary>
    public void Dispose()
    {
        messageHubService.UnsubscribeAll(this);
        if (tutorialDataProvider.IsTutorialRunning(battleTutorial))
            tutorialService?.StopTutorial(forceCloseAllRelevantPanels: true);
    }

    void TriggerTutorial(string occasion)
    {
        var key = battleTutorial = battleSimulationDataProvider.GetMatchContext().TutorialKey;
        logger.Log($"BattleTutorialHandler::{occasion}: TutorialKey = \"{key}\"");
        tutorialService?.TryTutorialTrigger(key);
    }

    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        var key = battleSimulationDataProvider.GetMatchContext().TutorialKey;
        var isWin = message.Data.WinningPlayerId == playerProvider.GetOwnPlayerId();

        // An alert may have ended the lesson, but whoever has won needs it no more; tapping cards and selling units hang on it.
        if (isWin && key == TutorialKeys.FirstBattle)
            tutorialService?.SetTutorialFinished(key, true);
        if (!tutorialDataProvider.IsTutorialRunning(key))
            return;

        // These two tell their story on after a victory.
        if (!isWin || key is not (TutorialKeys.FirstBattle or TutorialKeys.BossFightAct1))
            tutorialService?.StopTutorial(forceCloseAllRelevantPanels: true);
    }
}
