using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Audio;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.Ui;

namespace Quorvel.GameStates;

/// <summary>
/// A place of the game: it brings its scene, and takes it away again. What happens in between is up to the <see cref="ContextStateChart"/>
/// that the scene brings along.
/// </summary>
public abstract class AGameContextState : AAssetLoadingGameState
{
    IErrorTrackingNetworkLogger errorTracking = null!;
    IUiService uiService = null!;
    IAudioService audioService = null!;
    IAssetLoader assetLoader = null!;

    /// <summary>Address of the scene.</summary>
    protected abstract string StateScenePath { get; }

    /// <summary>New objects then appear in this scene.</summary>
    protected virtual bool ActivateStateSceneAfterLoad => false;

    [Inject]
    internal void Construct(
        IErrorTrackingNetworkLogger errorTracking, IUiService uiService, IAssetLoader assetLoader, IAudioService audioService) =>
        (this.errorTracking, this.uiService, this.audioService, this.assetLoader) = (errorTracking, uiService, audioService, assetLoader);

    protected virtual IEnumerator BeforeContextLoading() { yield return null; }
    protected virtual IEnumerator AfterContextLoading() { yield return null; }
    protected virtual IEnumerator BeforeContextUnload() { yield return null; }
    protected virtual IEnumerator AfterContextUnload() { yield return null; }

    protected override IEnumerator Load()
    {
        yield return BeforeContextLoading();
        yield return assetLoader.LoadScene(StateScenePath, SceneLoadMode.Additive);

        // Throws where the scene did not come, and so ends the loading.
        var scene = assetLoader.GetSceneInstance(StateScenePath).Scene;
        if (ActivateStateSceneAfterLoad)
            Scenes.SetActive(scene);
        errorTracking.LogMessage($"Loaded {GetType().Name} scene: {scene.Name}");
        yield return AfterContextLoading();
    }

    protected override void StateLoadingFinished() { }
    protected override void StateUnloadFinished() { }

    protected override IEnumerator Unload()
    {
        yield return BeforeContextUnload();
        audioService.TurnChannelsBackToBaseVolume(AudioChannelEnum.Music);

        // Never an empty screen: what was there goes when the other stands before it. No view may outlive the place it belongs to.
        yield return ShowLoadingScreen();
        uiService.UnloadAllUiExceptLayers([UiLayers.Loading]);
        yield return assetLoader.UnloadScene(StateScenePath);
        yield return AfterContextUnload();
    }

    /// <summary>That of the place where the game is going. Whoever is ready there closes it.</summary>
    IEnumerator ShowLoadingScreen()
    {
        bool toBattle = gameStateChartModel.CurrentState == GameStateEvents.EnterBattleModeState
            || gameStateChartModel.CurrentState == GameStateEvents.EnterTutorialFirstBattleState;
        var view = toBattle ? UiViews.Catalogue.BattleLoadingScreen : UiViews.Catalogue.GameLoadingScreen;
        yield return uiService.OpenUiAsync(view, UiLayers.Loading);
    }
}
