using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Plays the clips set in a view's template when it opens and closes.</summary>
public sealed class UiAnimationHandler : Component, IUiPresenterAnimation
{
    [Authored] Clip? inClip;
    [Authored] Clip? outClip;
    [Authored(From = Search.Self)] ClipPlayer animationComponent = null!;
    ClipWithEnd clips = null!;

    [Inject]
    internal void Inject(IClock clock) => clips = new(animationComponent, clock);

    public void PlayOpenAnimation(Action onComplete) => clips.Play(inClip, onComplete);
    public void PlayCloseAnimation(Action onComplete) => clips.Play(outClip, onComplete);

    protected override void OnDestroyed() => clips?.Cancel();
}
