using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.TutorialScenes;

/// <summary>Loads the first battle's assets in small portions while the intro runs.</summary>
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
