using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Loads views from packaged templates: for a small game that needs neither a catalogue nor an asset loader.</summary>
public sealed class UiLoaderResourcesTemplate(Container container) : IUiLoader
{
    public IEnumerator LoadUi(IUiDefinition definition, Action<IUiDefinition, UiPresenter?> callback)
    {
        var view = (AssetNameUiDefinition)definition;
        // Packaged files are there at once, but nobody expects a view before he has asked for it.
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
