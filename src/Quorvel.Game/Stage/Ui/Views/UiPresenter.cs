using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>
/// The root component of every view. Its layer opens and closes it; derived classes override its hooks. Data is set after the opening has begun,
/// so views fill themselves in <see cref="SetInitialData"/>, never in <see cref="OnOpening"/> or <see cref="OnOpened"/>.
/// </summary>
public abstract class UiPresenter : UiBehaviour
{
    public enum State { Loaded, Opening, Opened, Closing, OpenWhileClosing, Closed, Unloaded }
    public enum StateTrigger { Open, OpeningComplete, Close, ClosingComplete, Unload }

    readonly FiniteStateMachine<State, StateTrigger> states = new();
    readonly List<SubPresenter> subPresenters = [];
    CanvasGroup group = null!;
    IUiPresenterAnimation? animation;

    // The view's own settings. Its layer may hide or fade it in addition.
    bool isVisible = true, blocksRaycasts;
    float alpha = 1;

    public event Action<IUiDefinition>? UiLoaded;
    public event Action<IUiDefinition>? UiOpened;
    public event Action<IUiDefinition, UiPresenter>? UiClosed;

    /// <summary>If false, the view opens and closes immediately, even if it has an animation.</summary>
    [Authored] public bool CanPlayAnimations { get; set; } = true;

    public IUiDefinition UiDefinition { get; set; } = null!;
    public Canvas Canvas { get; private set; } = null!;

    /// <summary>Null while <see cref="OnLoaded"/> runs.</summary>
    public UiLayer? UiLayer { get; private set; }

    public bool Interactable { get => group.Interactable; set => group.Interactable = value; }

    public bool Visible
    {
        get => isVisible;
        set
        {
            isVisible = value;
            UpdateCanvasStates();
        }
    }

    public float Alpha
    {
        get => alpha;
        set
        {
            alpha = value;
            UpdateCanvasStates();
        }
    }

    protected virtual void OnLoaded() { }
    protected virtual void OnOpening() { }
    protected virtual void OnOpened() { }
    protected virtual void OnClosing() { }
    protected virtual void OnClosed() { }
    protected virtual void OnUnloaded() => UiLayer?.RemovePresenter(this);

    /// <summary>Called for each request to open, even if the view is already open.</summary>
    public virtual void SetInitialData(IUiData? data) { }

    /// <summary>Called once, by the layer.</summary>
    internal void Init(IUiDefinition definition)
    {
        Canvas = Get<Canvas>() ?? throw Lacks(nameof(Engine.Canvas));
        group = Get<CanvasGroup>() ?? throw Lacks(nameof(CanvasGroup));
        animation = Get<IUiPresenterAnimation>();
        isVisible = Canvas.Enabled;
        blocksRaycasts = group.BlocksRaycasts;
        alpha = group.Alpha;
        UiDefinition = definition;

        states.AddState(State.Loaded).OnEntryAction(EnterLoaded).AddTransition(State.Opening, StateTrigger.Open);
        states.AddState(State.Opening).OnEntryAction(EnterOpening)
            .AddTransition(State.Opened, StateTrigger.OpeningComplete)
            .AddTransition(State.Closing, StateTrigger.Close);
        states.AddState(State.Opened).OnEntryAction(EnterOpened).AddTransition(State.Closing, StateTrigger.Close);
        states.AddState(State.Closing).OnEntryAction(EnterClosing)
            .AddTransition(State.Closed, StateTrigger.ClosingComplete)
            .AddTransition(State.OpenWhileClosing, StateTrigger.Open);
        states.AddState(State.OpenWhileClosing).OnEntryAction(EnterOpenWhileClosing).AddTransition(State.Closed, StateTrigger.ClosingComplete);
        states.AddState(State.Closed).OnEntryAction(EnterClosed).AddTransition(State.Opening, StateTrigger.Open);
        states.AddState(State.Unloaded).OnEntryAction(EnterUnloaded);
        states.AnyState.AddTransition(State.Unloaded, StateTrigger.Unload, EnterClosed);
        states.Finalize(State.Loaded);

        InvalidOperationException Lacks(string what) => new($"The view '{Name}' has no {what} beside its presenter.");
    }

    /// <summary>Triggers without a transition in the current state are ignored, because animations may end late.</summary>
    public void ExecuteStateTrigger(StateTrigger trigger)
    {
        if (states.IsFinalized)
            states.ExecuteTrigger(trigger);
    }

    [AuthoredAction] public void Close() => ExecuteStateTrigger(StateTrigger.Close);

    /// <summary>Override it in views that have to do something before they close.</summary>
    public virtual void OnBackKey() => Close();

    internal void SetLayer(UiLayer layer)
    {
        UiLayer = layer;
        UpdateCanvasStates();
    }

    internal void UpdateCanvasStates()
    {
        if (UiLayer is null)
            return;
        Canvas.Enabled = UiLayer.Visible && isVisible;
        group.BlocksRaycasts = UiLayer.BlocksRaycasts && blocksRaycasts;
        group.Alpha = UiLayer.Alpha * alpha;
    }

    /// <summary>Call it after adding a <see cref="SubPresenter"/> to a loaded view.</summary>
    public void RefreshSubPresenterList()
    {
        subPresenters.Clear();
        if (this.IsAlive())
            FindAll(subPresenters, Search.Children, inactive: true);
    }

    void EnterLoaded()
    {
        RefreshSubPresenterList();
        OnLoaded();
        foreach (var part in subPresenters)
            part.OnLoaded();
        UiLoaded?.Invoke(UiDefinition);
    }

    void EnterOpening()
    {
        UiOpened?.Invoke(UiDefinition);
        Interactable = false;
        Owner.SetActive(true);
        Visible = true;
        foreach (var part in subPresenters)
            part.OnOpening();
        OnOpening();
        Animate(StateTrigger.OpeningComplete);
    }

    void EnterOpened()
    {
        Interactable = true;
        OnOpened();
        foreach (var part in subPresenters)
            part.OnOpened();
    }

    void EnterClosing()
    {
        Interactable = false;
        foreach (var part in subPresenters)
            part.OnClosing();
        OnClosing();
        Animate(StateTrigger.ClosingComplete);
    }

    void EnterOpenWhileClosing()
    {
        ExecuteStateTrigger(StateTrigger.ClosingComplete);
        ExecuteStateTrigger(StateTrigger.Open);
    }

    void EnterClosed()
    {
        // A view that was never opened has nothing to close when it is unloaded.
        if (!this.IsAlive() || !Owner.ActiveSelf)
            return;
        Owner.SetActive(false);
        // A view may unload itself in OnClosed, which removes the listeners.
        var closed = UiClosed;
        OnClosed();
        foreach (var part in subPresenters)
            part.OnClosed();
        closed?.Invoke(UiDefinition, this);
        UiLayer?.SetChildOrderDirty();
    }

    void EnterUnloaded()
    {
        UiLoaded = null;
        UiOpened = null;
        UiClosed = null;
        foreach (var part in subPresenters)
            part.OnUnloaded();
        OnUnloaded();
    }

    void Animate(StateTrigger complete)
    {
        if (animation is null || !CanPlayAnimations)
            ExecuteStateTrigger(complete);
        else if (complete == StateTrigger.OpeningComplete)
            animation.PlayOpenAnimation(() => ExecuteStateTrigger(complete));
        else
            animation.PlayCloseAnimation(() => ExecuteStateTrigger(complete));
    }

    protected override void OnDestroyed() => UiLayer?.RemovePresenter(this);
}

/// <summary>A view that shows data of type <typeparamref name="T"/>.</summary>
public abstract class UiPresenter<T> : UiPresenter where T : class, IUiData
{
    /// <summary>The data of the last opening that had any.</summary>
    protected T UiData { get; private set; } = null!;

    /// <summary>Override it to fill the view with its data.</summary>
    protected virtual void OnSetInitialData() { }

    public sealed override void SetInitialData(IUiData? data)
    {
        if (data is not null)
            UiData = (T)data;
        OnSetInitialData();
    }
}
