using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Blocks all input immediately, but shows the spinner only after a while.</summary>
public sealed class LoadingSpinnerPresenter : UiPresenter, IUiPresenterAnimation
{
    const float FadeInDelay = 0.5f, FadeInDuration = 0.5f, FadeOutDuration = 0.3f;

    /// <summary>Contains the spinner and the graphics that block touches.</summary>
    [Authored] CanvasGroup canvasGroup = null!;
    Tween? tween;

    public void PlayOpenAnimation(Action onComplete)
    {
        tween?.Kill();
        canvasGroup.BlocksRaycasts = true;
        canvasGroup.Alpha = 0;
        tween = canvasGroup.TweenAlpha(1, FadeInDuration).Delay(FadeInDelay).Unscaled().OnComplete(onComplete);
    }

    public void PlayCloseAnimation(Action onComplete)
    {
        tween?.Kill();
        // Input is allowed again while the spinner fades out.
        canvasGroup.BlocksRaycasts = false;
        if (canvasGroup.Alpha <= 0)
            onComplete();
        else
            tween = canvasGroup.TweenAlpha(0, FadeOutDuration).Unscaled().OnComplete(onComplete);
    }

    protected override void OnClosed() => tween?.Kill();
}
