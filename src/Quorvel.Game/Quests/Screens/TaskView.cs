using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>
/// A task outside the quests panel, for example in an event. Subclasses define the look of completed tasks. In the quests panel, see <see cref="QuestTaskItemView"/>.
/// </summary>
public abstract class TaskView : UiBehaviour
{
    const float FillLength = 0.635f;

    [Authored] Text description = null!;
    [Authored] RewardView rewardView = null!;
    [Authored] Slider? progressSlider;
    [Authored] ClipPlayer? progressSliderAnimation;
    [Authored] Image? resourceProgressBarIcon;
    [Authored] Text? progressAmount;
    [Authored] CountdownText? lockedTimer;
    [Authored] DefaultButton collectButton = null!;
    [Authored] DefaultButton? helpButton, payButton, startEncounterButton;

    protected abstract void SetCompleted(bool completed);

    protected override void OnEnabled() => progressSliderAnimation?.Rewind();
    protected override void OnDisabled() => lockedTimer?.StopCountdown();

    public void SetInteractable(bool interactable)
    {
        collectButton.SetInteractable(interactable, desaturateOnDisable: true);
        helpButton?.SetInteractable(interactable, desaturateOnDisable: true);
        payButton?.SetInteractable(interactable, desaturateOnDisable: true);
    }

    /// <param name="resourceIcon">The icon of the counted resource; null keeps the current one.</param>
    public void SetData(Sprite? resourceIcon, string taskDescription)
    {
        if (resourceIcon is not null)
            resourceProgressBarIcon?.Sprite = resourceIcon;
        description.Content = taskDescription;
    }

    public void SetProgress(long progress, long required, bool showCollectButtonAllowed, bool animate)
    {
        float ratio = required > 0 ? Math.Clamp((float)progress / required, 0, 1) : 1;
        if (progressSlider is { } slider)
        {
            Tween.Kill(slider);
            if (animate && ratio > slider.NormalizedValue)
            {
                slider.TweenValue(ratio, progressSliderAnimation?.Clip?.Length ?? FillLength);
                progressSliderAnimation?.Play();
            }
            else
                slider.NormalizedValue = ratio;
        }
        progressAmount?.Content = NumberLocalization.ToProgress(progress, required);

        bool isCompleted = ratio >= 1;
        collectButton.Owner.SetActive(isCompleted && showCollectButtonAllowed);
        if (isCompleted)
            foreach (var button in (ReadOnlySpan<DefaultButton?>)[helpButton, payButton, startEncounterButton])
                button?.Owner.SetActive(false);
        SetCompleted(isCompleted);
    }

    /// <summary>Several rewards are shown as a chest.</summary>
    public void SetRewards(IReadOnlyList<IReward> activeRewards, Action<IReward>? onRewardCallback)
    {
        rewardView.SetReward(activeRewards is [var only] ? only : new LootContainerReward([.. activeRewards], default));
        rewardView.OnRewardClicked = onRewardCallback;
    }

    /// <summary>Shows the time until a locked task unlocks.</summary>
    public virtual void SetUnlockTimer(DateTime finishedAt, Action? onCountdownFinished)
    {
        lockedTimer?.StopCountdown();
        lockedTimer?.SetEndTimeAndStartCountdown(finishedAt, onCountdownFinished);
    }
}
