using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Battle;

/// <summary>Starts and stops the tutorial that belongs to a battle.</summary>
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

    /// <summary>Stops the tutorial, whose steps would otherwise wait for a battle that no longer exists.</summary>
    public void Dispose()
    {
        messageHubService.UnsubscribeAll(this);
        if (tutorialDataProvider.IsTutorialRunning(battleTutorial))
            tutorialService?.StopTutorial(forceCloseAllRelevantPanels: true);
    }

    void TriggerTutorial(string occasion)
    {
        var context = battleSimulationDataProvider.GetMatchContext();
        var key = battleTutorial = context.TutorialKey;
        logger.Log($"BattleTutorialHandler::{occasion}: TutorialKey = \"{key}\"");
        tutorialService?.TryTutorialTrigger(key);

        // A running tutorial activates them itself, but it may have been finished in a lost first attempt.
        if (!context.ActivateObjectives && !tutorialDataProvider.IsTutorialRunning(key))
            messageHubService.Publish(new BattleMessages.EnableObjectivesMessage());
    }

    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        var key = battleSimulationDataProvider.GetMatchContext().TutorialKey;
        var isWin = message.Data.WinningPlayerId == playerProvider.GetOwnPlayerId();

        // An alert may have ended the tutorial. A victory finishes it all the same: tapping cards and selling units depend on it.
        if (isWin && key == TutorialKeys.FirstBattle)
            tutorialService?.SetTutorialFinished(key, true);
        if (!tutorialDataProvider.IsTutorialRunning(key))
            return;

        // These two tutorials continue after a victory.
        if (!isWin || key is not (TutorialKeys.FirstBattle or TutorialKeys.BossFightAct1))
            tutorialService?.StopTutorial(forceCloseAllRelevantPanels: true);
    }
}
