using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Simulation;
using Quorvel.StateCharts;
using Quorvel.Tutorials;

namespace Quorvel.Debug;

/// <summary>Controls several tutorials at once. Entries that leave the current screen hide the panel.</summary>
[DebugCategory("Tutorial Cheats")]
public sealed class DebugTutorialCheatOptions : DebugCustomOptions<DebugTutorialCheatOptions>
{
    [DebugEntry("Start Tutorial Progress", 0)]
    public void ShowTutorialProgress()
    {
        Get<ITutorialService>().StopAndFinishTutorial(setTutorialFinished: true, forceCloseAllRelevantPanels: true);
        GoTo(GameStateEvents.EnterTutorialIntroState);
    }

    [DebugEntry("Run Tutorial", 0)]
    public void RunTutorial() => OfferOnce("Tutorial Selection", Enum.GetNames<TutorialKeys>(), name =>
    {
        var key = Enum.Parse<TutorialKeys>(name);
        Get<ITutorialService>().ResetTutorial(key);
        Get<ITutorialService>().TryTutorialTrigger(key);
    });

    [DebugEntry("Reset all tutorials and hide debug panel", 1)]
    public void ResetAllTutorials()
    {
        Reset(Enum.GetValues<TutorialKeys>());
        GoTo(GameStateEvents.EnterMainMenuState);
    }

    [DebugEntry("Stop active tutorial", 1)]
    public void FinishActiveTutorial()
    {
        if (!Get<ITutorialDataProvider>().IsTutorialRunning())
            return;
        Get<ITutorialService>().StopAndFinishTutorial(setTutorialFinished: true, forceCloseAllRelevantPanels: true);
        Publish(new BattleMessages.PauseBattleMessage(IsPaused: false));
    }

    [DebugEntry("Reset Tutorial", 2)]
    public void ClearTutorialProgress() => Reset(Enum.GetValues<TutorialKeys>());

    [DebugEntry("Reset On Demand Battle Tutorials", 3)]
    public void ResetOnDemandBattleTutorials() => Reset(TutorialKeys.LivesTutorial, TutorialKeys.PowerUpsTutorial);

    [DebugEntry("Reset Reward Tutorials", 3)]
    public void ResetRewardTutorial() => Reset(TutorialKeys.RewardTutorial);

    [DebugEntry("Finish Intro Tutorials", 3)]
    public void FinishIntroTutorials() => Finish(TutorialKeys.IntroCutscene, TutorialKeys.FirstBattle);

    [DebugEntry("Complete all tutorials", 3)]
    public void CompleteAllTutorials() => Finish([.. Enum.GetValues<TutorialKeys>().Where(key => key != TutorialKeys.None)]);

    static void Reset(params TutorialKeys[] keys)
    {
        foreach (var key in keys)
            Get<ITutorialService>().ResetTutorial(key);
        DebugPanel.Instance.Hide();
    }

    static void Finish(params TutorialKeys[] keys)
    {
        foreach (var key in keys)
            Get<ITutorialService>().SetTutorialFinished(key, true);
        DebugPanel.Instance.Hide();
    }

    static void GoTo(IStateChartEvent state)
    {
        Publish(new GameStateMessages.ChangeStateMessage(state));
        DebugPanel.Instance.Hide();
    }
}
