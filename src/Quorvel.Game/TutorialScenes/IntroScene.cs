using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>While the intro runs, the first battle is loaded, bit by bit.</summary>
sealed class IntroCutscenePreloader : Component
{
    const string CharacterLabel = "tutorial_character";

    static readonly object breather = Wait.Seconds(0.1f);

    [Inject] readonly IAssetLoader assetLoader = null!;
    [Inject] readonly IBattleAssetsProvider battleAssetsProvider = null!;
    [Inject] readonly ICoroutineService coroutineService = null!;

    protected override void OnStart() => coroutineService.StartCoroutine(Preload());

    IEnumerator Preload()
    {
        yield return assetLoader.LoadAssetsByLabel<SceneObject>(CharacterLabel);
        foreach (string label in battleAssetsProvider.GetPreloadLabels())
        {
            yield return breather;
            yield return assetLoader.LoadAssetsByLabel<SceneObject>(label);
        }
    }
}

/// <summary>Its object is switched on when the intro has been seen, or skipped; a quick finger is there before the intro has begun.</summary>
sealed class TutorialIntroFinishedController : Component
{
    [Inject] readonly ITutorialService tutorialService = null!;
    [Inject] readonly ITutorialDataProvider tutorials = null!;

    protected override void OnEnabled() => StartRoutine(Finish());

    IEnumerator Finish()
    {
        yield return Wait.Until(() => tutorials.IsTutorialRunning(TutorialKeys.IntroCutscene));
        tutorialService.StopAndFinishTutorial(setTutorialFinished: true, forceCloseAllRelevantPanels: false);
    }
}
