using System.Collections;
using Quorvel.Application;
using Quorvel.Engine;
using Quorvel.Performance;

namespace Quorvel.Start;

/// <summary>The configuration of the boot scene.</summary>
public sealed class DownloadBarAssetsConfiguration : ConfigAsset
{
    [Authored] public AssetRef<Scene>? InitialScene { get; private set; }
}

/// <summary>The first component to run. Loads the main scene, which replaces the boot scene.</summary>
sealed class AppInitialization : Component
{
    internal const string LoadMainScene = "load-main-scene";

    const string InitializeAssets = "initialize-asset-system";

    [Authored] readonly DownloadBarAssetsConfiguration downloadBarAssetsConfiguration = null!;

    /// <summary>Shown if the main scene can't be loaded, because no other UI exists yet.</summary>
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

        // Only reached if loading has failed: the main scene would have replaced this one.
        Diagnostics.Exception(load.Error!, this);
        failureNotice?.SetActive(true);
    }
}
