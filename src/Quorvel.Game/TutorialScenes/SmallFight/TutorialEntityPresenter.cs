using System.Collections;
using Quorvel.Assets;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.TutorialScenes;

/// <summary>Loads and updates the entities of one kind. They don't move until the fight has been started.</summary>
public abstract class TutorialEntityPresenter : Component
{
    protected const string VfxColdMage = "vfx_unit_coldMage_slow";
    protected const string VfxLightingMage = "vfx_unit_lightningMage_shock";
    const string BattleLabelSuffix = "_battle";

    [Authored] protected readonly string baseEntityTemplateName = "";
    [Inject] readonly IAssetLoader assetLoader = null!;
    [Inject] protected readonly IMessageHubService messageHubService = null!;
    [Inject] protected readonly IAudioService audioService = null!;
    [Inject] protected readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    bool isPaused = true, initialized;

    /// <summary>The names of the templates that may appear.</summary>
    protected List<string> EntityIds { get; } = [];

    public abstract IEnumerable<TutorialEntity> Entities { get; }

    /// <param name="battleTime">Seconds since the fight began.</param>
    protected abstract void Tick(float battleTime);

    public void PauseEntities(bool paused)
    {
        isPaused = paused;
        foreach (var entity in Entities)
            entity.Pause(paused);
    }

    public void UpdatePresenter(float battleTime)
    {
        if (initialized && !isPaused)
            Tick(battleTime);
    }

    protected IEnumerator LoadAssets()
    {
        yield return assetLoader.LoadAssetsByLabel<SceneObject>(baseEntityTemplateName);
        foreach (var id in EntityIds.Distinct())
            yield return LoadEntity(id);
        initialized = true;
    }

    IEnumerator LoadEntity(string id)
    {
        yield return assetLoader.LoadAssetsByLabel<SceneObject>(id);
        yield return assetLoader.LoadAssetsByLabel<SceneObject>(id + BattleLabelSuffix);
    }
}
