using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Audio;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.Ui;

namespace Quorvel.GameStates;

/// <summary>
/// A context of the game, such as a battle or the main menu. Loads and unloads the context's scene; in between, the scene's <see
/// cref="ContextStateChart"/> is in charge.
/// </summary>
public abstract class AGameContextState : AAssetLoadingGameState
{
    IErrorTrackingNetworkLogger errorTracking = null!;
    IUiService uiService = null!;
    IAudioService audioService = null!;
    IAssetLoader assetLoader = null!;

    /// <summary>Address of the scene.</summary>
    protected abstract string StateScenePath { get; }

    /// <summary>Whether the scene becomes the active one, in which new objects are created.</summary>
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

        // Throws if the scene failed to load, which aborts the loading.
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

        // Views must not outlive their context, but stay until the loading screen covers them, so that the screen is never empty.
        yield return ShowLoadingScreen();
        uiService.UnloadAllUiExceptLayers([UiLayers.Loading]);
        yield return assetLoader.UnloadScene(StateScenePath);
        yield return AfterContextUnload();
    }

    /// <summary>Shows the loading screen of the next context, which closes it when ready.</summary>
    IEnumerator ShowLoadingScreen()
    {
        bool toBattle = gameStateChartModel.CurrentState == GameStateEvents.EnterBattleModeState
            || gameStateChartModel.CurrentState == GameStateEvents.EnterTutorialFirstBattleState;
        var view = toBattle ? UiViews.Catalogue.BattleLoadingScreen : UiViews.Catalogue.GameLoadingScreen;
        yield return uiService.OpenUiAsync(view, UiLayers.Loading);
    }
}
