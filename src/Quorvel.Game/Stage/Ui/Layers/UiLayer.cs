using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Manages the views of one layer: their loading, their pending requests and their order.</summary>
public sealed class UiLayer(
    UiLayerDefinition definition, IUiLoader loader, ICoroutineService coroutines, UiServiceSettings settings, Scene rootScene, Camera? uiCamera)
    : IDisposable
{
    const float NearestPlane = 0.1f;

    sealed class LoadingJob
    {
        public required bool OpenAfterLoad { get; set; }

        /// <summary>Unloading was requested while the view was still loading.</summary>
        public bool UnloadAfterLoad { get; set; }
    }

    /// <summary>For a stacked view this is the template, which is never shown itself.</summary>
    readonly Dictionary<IUiDefinition, UiPresenter> loaded = [];
    readonly Dictionary<IUiDefinition, LoadingJob> loading = [];
    readonly Dictionary<IUiDefinition, Queue<IUiData?>> requests = [];

    /// <summary>Back to front.</summary>
    readonly List<UiPresenter> presenters = [];
    readonly int baseSortingOrder = settings.BaseSortingOrderOf(definition);
    readonly float planeDistance = definition.RenderMode == CanvasMode.Camera ? Math.Max(NearestPlane, settings.PlaneDistanceOf(definition)) : 0;
    bool isChildOrderDirty = true;
    bool isVisible = true, blocksRaycasts = true;
    float alpha = 1;

    public event Action<IUiDefinition, UiLayerDefinition>? UiLoadingStarted;
    public event Action<IUiDefinition, UiLayerDefinition>? UiLoaded;
    public event Action<IUiDefinition, UiLayerDefinition>? UiOpened;
    public event Action<IUiDefinition, UiLayerDefinition>? UiClosed;

    public UiLayerDefinition UiLayerDefinition => definition;

    public bool Visible { get => isVisible; set => Apply(ref isVisible, value); }
    public bool BlocksRaycasts { get => blocksRaycasts; set => Apply(ref blocksRaycasts, value); }
    public float Alpha { get => alpha; set => Apply(ref alpha, value); }

    void Apply<T>(ref T factor, T value)
    {
        factor = value;
        foreach (var presenter in presenters)
            presenter.UpdateCanvasStates();
    }

    public UiPresenter[] GetAllUiPresenters() => [.. presenters];
    internal void RemovePresenter(UiPresenter presenter) => presenters.Remove(presenter);
    internal void SetChildOrderDirty() => isChildOrderDirty = true;

    // ------------------------------------------------------------------ loading

    public IEnumerator PreloadUi(IUiDefinition view) => Load(view, openAfterLoad: false);

    IEnumerator Load(IUiDefinition view, bool openAfterLoad)
    {
        if (loaded.ContainsKey(view))
            yield break;
        if (loading.TryGetValue(view, out var job))
        {
            job.UnloadAfterLoad = false;
            yield break;
        }
        loading.Add(view, new LoadingJob { OpenAfterLoad = openAfterLoad });
        UiLoadingStarted?.Invoke(view, definition);
        yield return loader.LoadUi(view, CompleteLoading);
    }

    void CompleteLoading(IUiDefinition view, UiPresenter? presenter)
    {
        if (!loading.Remove(view, out var job))
        {
            CoreLogger.Warning(UiServiceLoggerTags.UiService, "No active loading Job found. You are probably trying to use an already unloaded Layer");
            // Nothing else would ever unload it.
            if (presenter is not null)
                loader.UnloadUi(presenter);
            return;
        }
        // Keep the requests, since the next attempt may succeed.
        if (presenter is null)
            return;
        if (job.UnloadAfterLoad)
        {
            loader.UnloadUi(presenter);
            return;
        }

        loaded.Add(view, presenter);
        presenter.Owner.SetActive(false);
        Prepare(presenter);
        if (view.OpenBehaviour == OpenBehaviour.Stacked)
            presenters.Add(presenter);
        else
            Initialize(presenter, view);

        if (job.OpenAfterLoad)
            OpenPending(view, presenter);
        else
            requests.Remove(view);
    }

    void Prepare(UiPresenter presenter)
    {
        var view = presenter.Owner;
        var canvas = view.Get<Canvas>() ?? throw new InvalidOperationException($"The view '{view.Name}' has no canvas.");
        if (definition.RenderMode == CanvasMode.Camera)
        {
            canvas.Camera = uiCamera;
            canvas.PlaneDistance = planeDistance;
        }
        canvas.Mode = definition.RenderMode;
        canvas.SortingOrder = baseSortingOrder;

        var scaler = view.Get<ExtendedCanvasScaler>() ?? UiService.ChangeCanvasScalerRuntime(view);
        scaler.ScaleMode = ScaleMode.WithScreenSize;
        scaler.MatchMode = definition.ScreenMatchMode;
        scaler.Match = definition.MatchWidthOrHeight;
        scaler.ReferenceResolution = definition.ReferenceResolution;
        scaler.Source = definition.ScalingSourceMode;
        Scenes.Move(view, rootScene);
    }

    void Initialize(UiPresenter presenter, IUiDefinition view)
    {
        presenters.Add(presenter);
        ShowInUi(presenter.Owner);
        presenter.UiLoaded += d => UiLoaded?.Invoke(d, definition);
        presenter.UiOpened += d => UiOpened?.Invoke(d, definition);
        presenter.UiClosed += OnPresenterClosed;
        presenter.Init(view);
        presenter.SetLayer(this);
    }

    /// <summary>
    /// Makes a view visible to the UI camera. Figures that are drawn by a graphic are excluded: the camera would draw them a second time, in
    /// front of everything.
    /// </summary>
    static void ShowInUi(SceneObject part)
    {
        if (part.Layer == (int)UiRenderLayers.RenderTexture)
            return;
        part.Layer = (int)UiRenderLayers.UI;
        foreach (var child in part.Transform.Children)
            ShowInUi(child.Owner);
    }

    // ------------------------------------------------------------------ opening

    public void OpenUi(IUiDefinition view, IUiData? data)
    {
        if (loaded.TryGetValue(view, out var presenter))
            OpenLoaded(view, presenter, data);
        else
            coroutines.StartCoroutine(OpenUiAsync(view, data));
    }

    public IEnumerator OpenUiAsync(IUiDefinition view, IUiData? data)
    {
        if (loaded.TryGetValue(view, out var presenter))
        {
            OpenLoaded(view, presenter, data);
            yield break;
        }
        Request(view, data);
        if (loading.TryGetValue(view, out var job))
            (job.OpenAfterLoad, job.UnloadAfterLoad) = (true, false);
        else
            yield return Load(view, openAfterLoad: true);
    }

    Queue<IUiData?> Request(IUiDefinition view, IUiData? data)
    {
        if (!requests.TryGetValue(view, out var waiting))
            requests[view] = waiting = [];
        if (view.OpenBehaviour == OpenBehaviour.Modal)
            waiting.Clear();
        waiting.Enqueue(data);
        return waiting;
    }

    void OpenLoaded(IUiDefinition view, UiPresenter presenter, IUiData? data)
    {
        var waiting = Request(view, data);
        // In a queued view, the request that is shown stays in the queue until it is closed.
        if (view.OpenBehaviour != OpenBehaviour.Queued || waiting.Count == 1)
            OpenPending(view, presenter);
    }

    void OpenPending(IUiDefinition view, UiPresenter presenter)
    {
        if (!requests.TryGetValue(view, out var waiting))
            return;
        switch (view.OpenBehaviour)
        {
            case OpenBehaviour.Modal when waiting.TryDequeue(out var data):
                Open(presenter, data);
                break;
            case OpenBehaviour.Queued when waiting.TryPeek(out var data):
                Open(presenter, data);
                break;
            case OpenBehaviour.Stacked:
                while (waiting.TryDequeue(out var data))
                    Open(Copy(view, presenter), data);
                break;
        }
    }

    UiPresenter Copy(IUiDefinition view, UiPresenter template)
    {
        var copy = loader.Instantiate(template);
        copy.Owner.SetActive(false);
        Prepare(copy);
        Initialize(copy, view);
        return copy;
    }

    void Open(UiPresenter presenter, IUiData? data)
    {
        isChildOrderDirty = true;
        presenters.Remove(presenter);
        presenters.Add(presenter);
        presenter.ExecuteStateTrigger(UiPresenter.StateTrigger.Open);
        presenter.SetInitialData(data);
        SortChildren();
    }

    /// <summary>Puts the view opened last in front, and keeps all views closer to their own layer than to the next one.</summary>
    void SortChildren()
    {
        if (!isChildOrderDirty)
            return;
        isChildOrderDirty = false;
        var shown = presenters.FindAll(p => p.Owner.ActiveSelf);
        float step = shown.Count > 1 ? settings.PlaneDistanceBetweenLayerOrdinals * 0.5f / (shown.Count - 1) : 0;
        for (int i = 0; i < shown.Count; i++)
        {
            shown[i].Canvas.PlaneDistance = planeDistance - i * step;
            shown[i].Canvas.SortingOrder = baseSortingOrder + i;
        }
    }

    // ------------------------------------------------------------------ closing and unloading

    public void CloseUi(IUiDefinition view)
    {
        if (loading.TryGetValue(view, out var job))
        {
            job.OpenAfterLoad = false;
            requests.Remove(view);
        }
        else if (loaded.ContainsKey(view))
        {
            isChildOrderDirty = true;
            CloseWhere(p => p.UiDefinition == view);
        }
    }

    /// <summary>Affects only the frontmost copy of a stacked view.</summary>
    public void StepBack(IUiDefinition view) => presenters.FindLast(p => p.UiDefinition == view && p.Owner.ActiveSelf)?.OnBackKey();

    public void CloseAllUi() => CloseAllUiExcept(null);

    public void CloseAllUiExcept(IUiDefinition[]? views)
    {
        foreach (var view in loading.Keys)
            if (IsUnwanted(view))
                CloseUi(view);
        CloseWhere(p => IsUnwanted(p.UiDefinition));

        bool IsUnwanted(IUiDefinition view) => views?.Contains(view) != true;
    }

    void CloseWhere(Predicate<UiPresenter> condition)
    {
        foreach (var presenter in presenters.FindAll(condition))
            presenter.Close();
    }

    void OnPresenterClosed(IUiDefinition view, UiPresenter presenter)
    {
        if (view.OpenBehaviour == OpenBehaviour.Stacked)
            Unload(presenter);
        else if (view.OpenBehaviour == OpenBehaviour.Queued && requests.TryGetValue(view, out var waiting))
        {
            waiting.TryDequeue(out _);
            OpenPending(view, presenter);
        }
        UiClosed?.Invoke(view, definition);
    }

    public void UnloadUi(IUiDefinition view)
    {
        // Before unloading: a queued view would otherwise open its next request when it closes.
        requests.Remove(view);
        if (loading.TryGetValue(view, out var job))
            job.UnloadAfterLoad = true;
        else if (loaded.Remove(view, out var presenter))
        {
            // The copies of a stacked view, then their template.
            presenters.FindAll(p => p.UiDefinition == view).ForEach(Unload);
            Unload(presenter);
        }
    }

    void Unload(UiPresenter presenter)
    {
        // Unloading closes an open view, and closing a stacked copy unloads it: do it only once.
        if (!presenters.Remove(presenter) || !presenter.IsAlive())
            return;
        presenter.ExecuteStateTrigger(UiPresenter.StateTrigger.Unload);
        loader.UnloadUi(presenter);
    }

    public void UnloadAllUi()
    {
        requests.Clear();
        loaded.Clear();
        foreach (var job in loading.Values)
            job.UnloadAfterLoad = true;
        foreach (var presenter in GetAllUiPresenters())
            Unload(presenter);
    }

    public void Dispose()
    {
        UiLoaded = null;
        UiOpened = null;
        UiClosed = null;
        UnloadAllUi();
        loading.Clear();
    }
}
