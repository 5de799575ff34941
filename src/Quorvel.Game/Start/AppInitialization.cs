using System.Collections;
using Quorvel.Application;
using Quorvel.Engine;
using Quorvel.Performance;

namespace Quorvel.Start;

/// <summary>What the boot scene needs to know.</summary>
public sealed class DownloadBarAssetsConfiguration : ConfigAsset
{
    [Authored] public AssetRef<Scene>? InitialScene { get; private set; }
}

/// <summary>The first thing that runs: it brings the main scene, which replaces it.</summary>
sealed class AppInitialization : Component
{
    internal const string LoadMainScene = "load-main-scene";

    const string InitializeAssets = "initialize-asset-system";

    [Authored] readonly DownloadBarAssetsConfiguration downloadBarAssetsConfiguration = null!;

    /// <summary>Shown when the game cannot even begin: nothing else is there to say so.</summary>
    [Authored] readonly SceneObject? failureNotice;
    [Authored] readonly SceneObject? openElsewhereNotice;

    protected override void OnStart() => StartRoutine(Run());

    IEnumerator Run()
    {
        if (App.IsOpenElsewhere)
        {
            openElsewhereNotice?.SetActive(true);
            yield break;
        }

        PerformanceTracker.StartTracking("startup");
        if (AppStateHolder.State == InitializationState.None)
        {
            AppStateHolder.State = InitializationState.InitializingAssetSystem;
            PerformanceTracker.TrackOperation(InitializeAssets);
            yield return AssetSystem.Initialize();
            PerformanceTracker.FinishOperation(InitializeAssets);
        }

        PerformanceTracker.TrackOperation(LoadMainScene);
        var load = Scenes.Load(downloadBarAssetsConfiguration.InitialScene!.Address, SceneLoadMode.Single, priority: 100);
        yield return load;

        // Who comes here is still alive: the main scene has not taken our place.
        Diagnostics.Exception(load.Error!, this);
        failureNotice?.SetActive(true);
    }
}
