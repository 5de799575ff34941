using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>A row that says what to do, how far it is done, and what it brings.</summary>
public abstract class TaskView : UiComponent
{
    [Authored] Text description = null!;
    [Authored] RewardView rewardView = null!;
    [Authored] Slider? progressSlider;
    [Authored] ClipPlayer? progressSliderAnimation;
    [Authored] Image resourceProgressBarIcon = null!;
    [Authored] Text? progressAmount;
    [Authored] CountdownText? lockedTimer;
    [Authored] DefaultButton? helpButton;
    [Authored] protected DefaultButton collectButton = null!;
    [Authored] DefaultButton? payButton;
    [Authored] DefaultButton? startEncounterButton;

    /// <summary>Each kind of row shows it in its own way.</summary>
    protected abstract void SetCompleted(bool completed);

    public virtual void SetUnlockTimer(DateTime finishedAt, Action? onCountdownFinished)
    {
        if (lockedTimer is null)
            return;
        lockedTimer.StopCountdown();
        lockedTimer.SetEndTimeAndStartCountdown(finishedAt, onCountdownFinished);
    }

    public void SetInteractable(bool interactable)
    {
        collectButton.SetInteractable(interactable, desaturateOnDisable: true);
        helpButton?.SetInteractable(interactable, desaturateOnDisable: true);
        payButton?.SetInteractable(interactable, desaturateOnDisable: true);
    }

    public void SetData(Sprite? resourceIcon, string taskDescription)
    {
        if (resourceIcon is not null)
            resourceProgressBarIcon.Sprite = resourceIcon;
        description.Content = taskDescription;
    }

    public void SetProgress(long progress, long required, bool showCollectButtonAllowed, bool animate)
    {
        // With nothing to do it is done.
        float ratio = required <= 0 ? 1 : Math.Clamp((float)progress / required, 0, 1);
        if (progressSlider is not null)
            ShowRatio(progressSlider, ratio, animate);
        if (progressAmount is not null)
            progressAmount.Content = NumberLocalization.ToProgress(progress, required);

        bool isCompleted = ratio >= 1;
        if (isCompleted)
        {
            helpButton?.Owner.SetActive(false);
            payButton?.Owner.SetActive(false);
            startEncounterButton?.Owner.SetActive(false);
        }
        collectButton.Owner.SetActive(isCompleted && showCollectButtonAllowed);
        SetCompleted(isCompleted);
    }

    void ShowRatio(Slider slider, float ratio, bool animate)
    {
        Tween.Kill(slider);
        if (!animate || ratio <= slider.NormalizedValue || progressSliderAnimation?.Clip is not { } clip)
        {
            slider.NormalizedValue = ratio;
            return;
        }
        slider.TweenValue(Maths.Lerp(slider.Min, slider.Max, ratio), clip.Length);
        progressSliderAnimation.Play();
    }

    public void SetRewards(List<IReward> activeRewards, Action<IReward>? onRewardCallback)
    {
        rewardView.SetReward(activeRewards is [var only] ? only : new LootContainerReward(activeRewards, default));
        rewardView.OnRewardClicked = onRewardCallback;
    }

    protected override void OnEnabled() => progressSliderAnimation?.Rewind();
    protected override void OnDisabled() => lockedTimer?.StopCountdown();
}
