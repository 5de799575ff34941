using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>Shows the progress towards a needed amount. The number counts up together with the bar.</summary>
public sealed class AnimatedProgressBar : Component
{
    const float ProgressAmountCounterAnimationDelay = 0.1f, ProgressAmountCounterAnimationLength = 0.635f;

    [Authored(From = Search.Children)] Text progressText = null!;
    [Authored(From = Search.Self)] Slider progressSlider = null!;
    [Authored(From = Search.Self)] ClipPlayer? progressAnimation;

    /// <summary>Shown after the numbers when the needed amount is reached.</summary>
    [Authored] string checkmarkInlineIconName = UiConstants.CheckmarkIcon;
    Tween? amountTween;

    /// <summary>The amount currently shown by the label.</summary>
    public long ShownAmount { get; private set; }

    /// <summary>The bar is full when nothing is needed.</summary>
    static float GetRatio(long current, long needed) => needed <= 0 ? 1 : Math.Clamp((float)current / needed, 0, 1);

    /// <param name="onAnimationComplete">Called only if the number is animated.</param>
    public void UpdateProgress(long currentAmount, long neededAmount, bool animate, Action? onAnimationComplete = null)
    {
        float ratio = GetRatio(currentAmount, neededAmount);
        if (!animate || currentAmount == ShownAmount)
        {
            Tween.Kill(progressSlider);
            Kill();
            progressAnimation?.Rewind();
            ShownAmount = currentAmount;
            progressSlider.NormalizedValue = ratio;
            UpdateLabel(currentAmount, neededAmount);
            return;
        }

        progressSlider.TweenValue(ratio, progressAnimation?.Clip?.Length ?? ProgressAmountCounterAnimationLength)
            .OnComplete(() => UpdateLabel(currentAmount, neededAmount));
        amountTween = Tween.Value(ShownAmount, currentAmount, ProgressAmountCounterAnimationLength, shown =>
            {
                ShownAmount = shown;
                UpdateLabel(shown, neededAmount);
            })
            .Delay(ProgressAmountCounterAnimationDelay)
            .On(this)
            .OnComplete(() =>
            {
                amountTween = null;
                onAnimationComplete?.Invoke();
            });
        progressAnimation?.Play();
    }

    public void UpdateProgress(long fromAmount, long toAmount, long neededAmount, Action? onAnimationComplete = null)
    {
        UpdateProgress(fromAmount, neededAmount, animate: false);
        UpdateProgress(toAmount, neededAmount, animate: true, onAnimationComplete);
    }

    /// <summary>Shows a full bar, for when there is nothing more to reach.</summary>
    public void UpdateProgress(long finalAmount)
    {
        UpdateLabel(finalAmount);
        progressSlider.NormalizedValue = 1;
    }

    public void UpdateLabel(long currentAmount, long neededAmount)
    {
        string text = NumberLocalization.ToProgress(currentAmount, neededAmount);
        if (currentAmount >= neededAmount && checkmarkInlineIconName.Length > 0)
            text += " " + IconFactory.GetInlineIcon(checkmarkInlineIconName);
        UpdateLabel(text);
    }

    public void UpdateLabel(long finalAmount) => UpdateLabel(NumberLocalization.ToSimpleValue(finalAmount));
    public void UpdateLabel(string text) => progressText.Content = text;

    /// <summary>Stops the number from counting, without calling back.</summary>
    public void Kill()
    {
        amountTween?.Kill();
        amountTween = null;
    }

    protected override void OnEnabled() => progressAnimation?.Rewind();

    // Complete instead of kill, since a caller may be waiting for the callback.
    protected override void OnDisabled() => amountTween?.Complete();
}
