using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Lets a view come and go with the clips of its template.</summary>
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
