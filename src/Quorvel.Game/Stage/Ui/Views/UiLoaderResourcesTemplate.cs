using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Loads views from packaged templates, for small games without a catalogue and an asset loader.</summary>
public sealed class UiLoaderResourcesTemplate(Container container) : IUiLoader
{
    public IEnumerator LoadUi(IUiDefinition definition, Action<IUiDefinition, UiPresenter?> callback)
    {
        var view = (AssetNameUiDefinition)definition;
        // Packaged files load immediately, but callers do not expect the callback before the next frame.
        yield return null;
        var template = Packaged.Load<SceneObject>(view.AssetName);
        var made = template is null ? null : container.Instantiate(template);
        var presenter = made?.Get<UiPresenter>();
        if (presenter is null)
        {
            CoreLogger.Error(UiServiceLoggerTags.UiService, $"The view {view} has no {(made is null ? "packaged template" : "presenter")}.");
            EngineObject.Destroy(made);
        }
        callback(view, presenter);
    }

    public void UnloadUi(UiPresenter presenter) => EngineObject.Destroy(presenter.Owner);
    public UiPresenter Instantiate(UiPresenter presenter) => container.Instantiate(presenter);
}
