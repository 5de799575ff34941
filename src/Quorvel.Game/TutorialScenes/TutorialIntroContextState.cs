using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>The state in which new players start. Its scene also contains the first tutorial, which leads to the first battle.</summary>
sealed class TutorialIntroContextState(
    ITutorialService tutorialService, IUiService uiService, IApplicationService application, IAudioService audio, AudioAssetCatalogue sounds) : AGameContextState
{
    /// <summary>The tutorial was aborted, for example by an alert. Nothing else leads out of this state.</summary>
    bool isBrokenOff;

    protected override string StateScenePath => TutorialKeyHandler.PathOf(TutorialKeys.IntroCutscene);
    protected override bool ActivateStateSceneAfterLoad => true;

    protected override void StateLoadingFinished()
    {
        isBrokenOff = false;
        audio.PlayMusic(sounds.Battle_BackgroundMusic);
        // The intro plays whenever this state is entered, even if the player has already seen it.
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
        // The scene is unloaded with this state, not with the tutorial.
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

    /// <summary>Reloads the game when the player closes the alert that aborted the tutorial.</summary>
    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (isBrokenOff && layer == UiLayers.AboveEverything)
            application.Reload(ReloadReason.Error);
    }
}
