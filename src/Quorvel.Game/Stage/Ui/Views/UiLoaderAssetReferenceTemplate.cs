using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;

namespace Quorvel.Ui;

/// <summary>Loads the views of the catalogue.</summary>
public sealed class UiLoaderAssetReferenceTemplate(IAssetLoader assets, ICoroutineService coroutines) : IUiLoader
{
    // A separate coroutine: the caller may be stopped, but the layer still needs the callback.
    public IEnumerator LoadUi(IUiDefinition definition, Action<IUiDefinition, UiPresenter?> callback)
    {
        yield return coroutines.StartCoroutine(Load((AssetReferenceUiDefinition)definition, callback));
    }

    IEnumerator Load(AssetReferenceUiDefinition view, Action<IUiDefinition, UiPresenter?> callback)
    {
        var reference = view.AssetReference;
        if (reference.IsValid)
            yield return assets.LoadAssetReference<Engine.SceneObject>(reference);
        UiPresenter? presenter = null;
        if (!reference.IsValid)
            CoreLogger.Error(UiServiceLoggerTags.UiService, $"The view {view} has no template yet.");
        else if (reference.Handle.Result is null)
        {
            CoreLogger.Error(UiServiceLoggerTags.UiService, $"The template of the view {view} could not be loaded: {reference.Handle.Error?.Message}");
            // The loader caches the failure. Unload it, so that the next attempt loads again.
            assets.TryUnloadAsset(reference);
        }
        else if ((presenter = assets.GetAssetInstance<UiPresenter>(reference)) is null)
            CoreLogger.Error(UiServiceLoggerTags.UiService, $"The template of the view {view} has no presenter.");
        callback(view, presenter);
    }

    public UiPresenter Instantiate(UiPresenter presenter) => assets.GetAssetInstance<UiPresenter>(KeyOf(presenter))!;

    public void UnloadUi(UiPresenter presenter)
    {
        var key = KeyOf(presenter);
        assets.ReleaseAssetInstance(presenter.Owner);
        assets.TryUnloadAsset(key);
    }

    object KeyOf(UiPresenter presenter) =>
        assets.GetAssetKeyFromLoadedObject(presenter.Owner)
        ?? throw new InvalidOperationException($"The view '{presenter.Name}' was not loaded by this loader.");
}
