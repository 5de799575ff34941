using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Loads each view from its own scene, where it can be authored together with its services. The scene is unloaded afterwards; the view stays.</summary>
public sealed class UiLoaderScene(Container container) : IUiLoader
{
    public IEnumerator LoadUi(IUiDefinition definition, Action<IUiDefinition, UiPresenter?> callback)
    {
        var view = (AssetNameUiDefinition)definition;
        var load = Scenes.Load(view.AssetName, SceneLoadMode.Additive);
        yield return load;
        var presenter = load.Scene?.Roots.Select(root => root.Owner.Get<UiPresenter>()).FirstOrDefault(found => found is not null);
        if (presenter is null)
            CoreLogger.Error(UiServiceLoggerTags.UiService, $"The scene of the view {view} {(load.Scene is null ? "could not be loaded" : "has no presenter")}.");
        // The layer moves the view out of the scene.
        callback(view, presenter);
        if (load.Scene is { } scene)
            Scenes.Unload(scene);
    }

    public void UnloadUi(UiPresenter presenter) => EngineObject.Destroy(presenter.Owner);
    public UiPresenter Instantiate(UiPresenter presenter) => container.Instantiate(presenter);
}
