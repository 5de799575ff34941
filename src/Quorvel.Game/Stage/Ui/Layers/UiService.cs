using System.Collections;
using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.Ui;

public enum UiServiceLoggerTags
{
    UiService = 0,
}

/// <summary>Forwards each request to its layer, which is created on first use.</summary>
public sealed class UiService : IUiService, IDisposable
{
    public const string UISceneName = "UiRootScene";

    /// <summary>How far the camera sees beyond the last layer.</summary>
    const int PlaneBuffer = 10;

    const float NearPlane = 0.01f;

    readonly Dictionary<UiLayerDefinition, UiLayer> layers = [];
    readonly UiRoot root;
    readonly IUiLoader loader;
    readonly ICoroutineService coroutines;
    readonly UiServiceSettings settings;
    readonly Scene rootScene;

    public event Action<IUiDefinition, UiLayerDefinition>? UiLoadingStarted;
    public event Action<IUiDefinition, UiLayerDefinition>? UiLoaded;
    public event Action<IUiDefinition, UiLayerDefinition>? UiOpened;
    public event Action<IUiDefinition, UiLayerDefinition>? UiClosed;

    public UiService(UiRoot root, IUiLoader loader, ICoroutineService coroutines, UiServiceSettings settings)
    {
        this.root = root;
        this.loader = loader;
        this.coroutines = coroutines;
        this.settings = settings;
        rootScene = Scenes.Find(UISceneName) ?? Scenes.Create(UISceneName);
        Scenes.Move(root.Owner, rootScene);
    }

    public Camera? GetUICamera() => root.UiCamera;
    public bool HasUiLayer(UiLayerDefinition layer) => layers.ContainsKey(layer);
    public UiLayer? GetLayer(UiLayerDefinition layer) => layers.GetValueOrDefault(layer);

    public IEnumerator PreloadUi(IUiDefinition definition, UiLayerDefinition layer) => AddUiLayer(layer).PreloadUi(definition);

    public IEnumerator OpenUiAsync(IUiDefinition definition, UiLayerDefinition layer, IUiData? data = null) =>
        AddUiLayer(layer).OpenUiAsync(definition, data);

    public IEnumerator OpenUiListAsync(IReadOnlyList<IUiDefinition> definitions, UiLayerDefinition layer)
    {
        foreach (var definition in definitions)
            yield return OpenUiAsync(definition, layer);
    }

    public void OpenUi(IUiDefinition definition, UiLayerDefinition layer, IUiData? data = null) => AddUiLayer(layer).OpenUi(definition, data);

    public void OpenUiListCloseAllOthers(IUiDefinition[] definitions, UiLayerDefinition layer, IUiData?[]? data = null)
    {
        CloseAllUiOnLayerExcept(layer, definitions);
        for (int i = 0; i < definitions.Length; i++)
            OpenUi(definitions[i], layer, data?.ElementAtOrDefault(i));
    }

    public void CloseUi(IUiDefinition definition, UiLayerDefinition layer) => GetLayer(layer)?.CloseUi(definition);
    public void StepBack(IUiDefinition definition, UiLayerDefinition layer) => GetLayer(layer)?.StepBack(definition);
    public void CloseAllUiOnLayer(UiLayerDefinition layer) => GetLayer(layer)?.CloseAllUi();
    public void CloseAllUiOnLayerExcept(UiLayerDefinition layer, IUiDefinition[] definitions) => GetLayer(layer)?.CloseAllUiExcept(definitions);

    public void CloseAllUiExceptLayers(UiLayerDefinition[] layers)
    {
        foreach (var layer in Present)
            if (!layers.Contains(layer.UiLayerDefinition))
                layer.CloseAllUi();
    }

    public void CloseAllUi() => CloseAllUiExceptLayers([]);
    public void UnloadUi(IUiDefinition definition, UiLayerDefinition layer) => GetLayer(layer)?.UnloadUi(definition);
    public void UnloadAllUiOnLayer(UiLayerDefinition layer) => GetLayer(layer)?.UnloadAllUi();

    public void UnloadAllUi() => UnloadAllUiExceptLayers([]);

    public void UnloadAllUiExceptLayers(UiLayerDefinition[] layers)
    {
        foreach (var layer in Present)
            if (!layers.Contains(layer.UiLayerDefinition))
                layer.UnloadAllUi();
    }

    public void SetLayerVisible(UiLayerDefinition layer, bool visible)
    {
        if (GetLayer(layer) is not { } found)
            return;
        found.Visible = visible;
        found.BlocksRaycasts = visible;
    }

    /// <summary>A copy, because listeners to a closing view may open another one on a new layer.</summary>
    UiLayer[] Present => [.. layers.Values];

    public UiLayer AddUiLayer(UiLayerDefinition definition)
    {
        if (layers.TryGetValue(definition, out var layer))
            return layer;
        SetUpCamera(definition);
        layer = new UiLayer(definition, loader, coroutines, settings, rootScene, root.UiCamera);
        layer.UiLoadingStarted += (view, on) => UiLoadingStarted?.Invoke(view, on);
        layer.UiLoaded += (view, on) => UiLoaded?.Invoke(view, on);
        layer.UiOpened += (view, on) => UiOpened?.Invoke(view, on);
        layer.UiClosed += (view, on) => UiClosed?.Invoke(view, on);
        layers.Add(definition, layer);
        root.AddLayer(layer);
        return layer;
    }

    void SetUpCamera(UiLayerDefinition layer)
    {
        if (layer.RenderMode != CanvasMode.Camera)
            return;
        if (root.UiCamera is not { } camera)
        {
            camera = root.Owner.Add<Camera>();
            camera.Layers = 1 << (int)UiRenderLayers.UI;
            camera.Near = NearPlane;
            camera.Far = PlaneBuffer;
        }
        camera.Far = Math.Max(camera.Far, settings.PlaneDistanceOf(layer) + PlaneBuffer);
        camera.Transform.SetAsLast();
    }

    /// <summary>Replaces a template's plain scaler by one that supports the safe area.</summary>
    public static ExtendedCanvasScaler ChangeCanvasScalerRuntime(SceneObject view)
    {
        var plain = view.Get<CanvasScaler>();
        var scaler = view.Add<ExtendedCanvasScaler>();
        if (plain is null)
            return scaler;
        scaler.ScaleMode = plain.ScaleMode;
        scaler.ReferenceResolution = plain.ReferenceResolution;
        scaler.Match = plain.Match;
        scaler.MatchMode = plain.MatchMode;
        scaler.ReferencePixelsPerUnit = plain.ReferencePixelsPerUnit;
        EngineObject.DestroyNow(plain);
        return scaler;
    }

    public void Dispose()
    {
        UiLoadingStarted = null;
        UiLoaded = null;
        UiOpened = null;
        UiClosed = null;
        foreach (var layer in Present)
            layer.Dispose();
    }
}
