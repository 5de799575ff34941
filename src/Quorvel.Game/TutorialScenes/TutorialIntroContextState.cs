using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Where a new player begins: its scene is also that of the first tutorial, and leads on into the first battle.</summary>
sealed class TutorialIntroContextState(ITutorialService tutorialService, IUiService uiService, IApplicationService application) : AGameContextState
{
    /// <summary>It was stopped, by an alert for example. Nothing in this place leads on from there.</summary>
    bool isBrokenOff;

    protected override string StateScenePath => TutorialKeyHandler.PathOf(TutorialKeys.IntroCutscene);
    protected override bool ActivateStateSceneAfterLoad => true;

    protected override void StateLoadingFinished()
    {
        isBrokenOff = false;
        // The intro plays each time the game enters this place, also when the player has seen it.
        tutorialService.ResetTutorial(TutorialKeys.IntroCutscene);
        tutorialService.UpdateActiveTutorialScene(StateScenePath);
        tutorialService.StartTutorial(TutorialKeys.IntroCutscene);
        uiService.CloseAllUiOnLayer(UiLayers.Loading);
        MessageHubService.Subscribe<TutorialMessages.TutorialFinishStarted>(OnTutorialFinishStarted, this);
        MessageHubService.Subscribe<TutorialMessages.TutorialFinished>(OnTutorialFinished, this);
        uiService.UiClosed += OnUiClosed;
        MessageHubService.Publish(new UiAppLoadingMessages.DestroyAppLoadingScreen());
    }

    protected override void StateUnloadFinished()
    {
        MessageHubService.UnsubscribeAll(this);
        uiService.UiClosed -= OnUiClosed;
    }

    void OnTutorialFinishStarted(TutorialMessages.TutorialFinishStarted message)
    {
        // The scene goes with this place, not with the tutorial.
        tutorialService.ResetActiveTutorialScene();
        isBrokenOff = true;
    }

    void OnTutorialFinished(TutorialMessages.TutorialFinished message)
    {
        if (message.TutorialKey != TutorialKeys.IntroCutscene)
            return;
        isBrokenOff = false;
        MessageHubService.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterTutorialFirstBattleState));
    }

    /// <summary>Once the player has read the alert, the game begins anew.</summary>
    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (isBrokenOff && layer == UiLayers.AboveEverything)
            application.Reload(ReloadReason.Error);
    }
}
