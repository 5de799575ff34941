using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Takes all touches at once, and shows why only to those who wait longer.</summary>
public sealed class LoadingSpinnerPresenter : UiPresenter, IUiPresenterAnimation
{
    const float FadeInDelay = 0.5f, FadeInDuration = 0.5f, FadeOutDuration = 0.3f;

    /// <summary>The spinner with all that catches touches.</summary>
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
        // The wait is over: only the picture still fades.
        canvasGroup.BlocksRaycasts = false;
        if (canvasGroup.Alpha <= 0)
            onComplete();
        else
            tween = canvasGroup.TweenAlpha(0, FadeOutDuration).Unscaled().OnComplete(onComplete);
    }

    protected override void OnClosed() => tween?.Kill();
}
