using System.Collections;
using System.Reflection;
using Quorvel.Assets;

namespace Quorvel.Ui;

/// <summary>Opens and closes the views of the catalogue on their default layers.</summary>
public static class UiServiceExtension
{
    public static IEnumerator PreloadUi(this IUiService service, AssetReferenceUiDefinition view) =>
        service.PreloadUi(view, view.DefaultUiLayerDefinition!);

    public static IEnumerator OpenUiAsync(this IUiService service, AssetReferenceUiDefinition view, IUiData? data = null)
    {
        yield return service.OpenUiAsync(view, view.DefaultUiLayerDefinition!, data);
    }

    /// <summary>Opens the view that the data belongs to.</summary>
    public static void Open<T>(this IUiService service, T data) where T : class, IUiData<T> => service.OpenUi(T.View, data);

    /// <inheritdoc cref="Open{T}(IUiService, T)"/>
    public static void Open<T>(this IUiService service, T data, UiLayerDefinition layer) where T : class, IUiData<T> =>
        service.OpenUi(T.View, layer, data);

    /// <summary>Opens the view with its sample data, so that it shows something whatever the player's progress.</summary>
    public static IEnumerator OpenSample(this IUiService service, AssetReferenceUiDefinition view, IAssetLoader assets)
    {
        yield return assets.LoadAssetReference<Engine.SceneObject>(view.AssetReference);
        var presenter = view.AssetReference.Handle.Result?.Get<UiPresenter>()?.GetType();
        while (presenter is not null && !(presenter.IsGenericType && presenter.GetGenericTypeDefinition() == typeof(UiPresenter<>)))
            presenter = presenter.BaseType;
        var sample = presenter?.GenericTypeArguments[0].GetProperty(nameof(GenericTextUiData.Sample), BindingFlags.Public | BindingFlags.Static);
        service.OpenUi(view, (IUiData?)sample?.GetValue(null));
    }

    /// <summary>For views that share their type of data with others, or need none.</summary>
    public static void OpenUi(this IUiService service, AssetReferenceUiDefinition view, IUiData? data = null) =>
        service.OpenUi(view, view.DefaultUiLayerDefinition!, data);

    public static void CloseUi(this IUiService service, AssetReferenceUiDefinition view) =>
        service.CloseUi(view, view.DefaultUiLayerDefinition!);

    public static void UnloadUi(this IUiService service, AssetReferenceUiDefinition view) =>
        service.UnloadUi(view, view.DefaultUiLayerDefinition!);
}
