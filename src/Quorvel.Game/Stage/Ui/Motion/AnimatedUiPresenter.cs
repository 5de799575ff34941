using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A view that plays its own clips when it opens and closes.</summary>
public abstract class AnimatedUiPresenter : UiPresenter, IUiPresenterAnimation
{
    [Authored] Clip? openAnimation;
    [Authored] Clip? closeAnimation;
    [Authored(From = Search.Self)] ClipPlayer animationComponent = null!;
    ClipWithEnd clips = null!;

    [Inject]
    internal void Inject(IClock clock) => clips = new(animationComponent, clock);

    public virtual void PlayOpenAnimation(Action onComplete) => clips.Play(openAnimation, onComplete);
    public virtual void PlayCloseAnimation(Action onComplete) => clips.Play(closeAnimation, onComplete);

    protected override void OnCreated() => animationComponent.PlayAutomatically = false;

    // A disabled view has nothing left to complete.
    protected override void OnDisabled() => clips?.Cancel();
}

/// <inheritdoc/>
public abstract class AnimatedUiPresenter<T> : AnimatedUiPresenter where T : class, IUiData
{
    /// <summary>The data of the current opening. Null if there was none.</summary>
    protected T? UiData { get; private set; }

    /// <summary>Override it to fill the view with its data.</summary>
    protected virtual void OnSetInitialData() { }

    public sealed override void SetInitialData(IUiData? data)
    {
        UiData = (T?)data;
        OnSetInitialData();
    }
}
