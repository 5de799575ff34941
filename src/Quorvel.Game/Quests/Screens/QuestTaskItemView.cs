using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.SeasonPass;
using Quorvel.StatusIndicators;
using Quorvel.Ui;
using Task = Quorvel.Data.Tasks.Task;

namespace Quorvel.Quests;

/// <summary>The data of a task's row, for career and pool tasks alike.</summary>
/// <param name="Id">The task's ID among the status indicator's parameters.</param>
/// <param name="IsPremium">Whether the task requires the season pass.</param>
/// <param name="Gain">The latest increase of the progress.</param>
/// <param name="Collect">Collects the reward, which flies from the given position. null for a row that only shows progress.</param>
public sealed record QuestTaskItemData(
    string Id,
    Task Task,
    IReadOnlyList<IReward> Rewards,
    TaskProgressionEntry Progress,
    IndicatorContext Context,
    bool IsPremium = false,
    long Gain = 0,
    Action<Vector3>? Collect = null)
{
    /// <summary>No indicator context: these rows have no badge for new tasks.</summary>
    public static QuestTaskItemData From(QuestTaskProgress progress, ITaskPoolDataProvider pools) => new(
        progress.Task.Id, progress.Task, progress.Rewards, progress.Progression, IndicatorContext.None,
        IsPremium: pools.GetTask(progress.Task.Id) is { IsPremium: true },
        Gain: progress.Progression.Progress - progress.OldValue);
}

/// <summary>A task with its progress and reward. Completed tasks can be collected here.</summary>
public sealed class QuestTaskItemView : UiBehaviour
{
    /// <summary>In seconds.</summary>
    const float RewardsTakeOff = 0.3f, FillLength = 0.25f, StampLength = 0.18f, FoldLength = 0.2f, AppearLength = 0.16f, AppearDelay = 0.04f;
    const float StampScale = 1.4f, AppearScale = 0.9f;

    [Authored] QuestIcon questIcon = null!;
    [Authored] Text description = null!;
    [Authored] CollectableView collectableView = null!;

    /// <summary>Selects what is shown below the description: the progress bar, a button, or the reason for having neither.</summary>
    [Authored] ObjectStateSelector state = null!;
    [Authored] Slider progressBar = null!, doneBar = null!;
    [Authored] Text progressText = null!, gainText = null!;
    [Authored] SceneObject lockedFrame = null!, readyFrame = null!, premiumFrame = null!, premiumTicket = null!, doneMark = null!;

    /// <summary>Leads to the season pass from a task that is still in progress. Completed ones have a larger button.</summary>
    [Authored] SceneObject passButton = null!;
    [Authored] NotificationBubbleView notification = null!;
    [Authored] CanvasGroup group = null!;

    [Inject] readonly ITaskDataProvider tasks = null!;
    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly IStatusIndicatorDataProvider indicators = null!;
    [Inject] readonly IUiService ui = null!;

    QuestTaskItemData entry = null!;
    float height;
    bool isCollecting;

    enum State { Locked, Active, Collect, Pass, Done }

    /// <summary>The list must not be refilled between these two calls, or the animation would continue on another task's row.</summary>
    public Action? CollectAnimationStarted { get; set; }
    public Action? CollectAnimationEnded { get; set; }

    protected override void OnCreated() => height = Rect.Size.Y;

    public void Show(QuestTaskItemData shown)
    {
        entry = shown;
        Unfold();
        var view = tasks.GetViewData(entry.Task);
        description.Content = view.Description;
        questIcon.Setup(view.Icon, view.ExtraIcon);
        collectableView.Owner.SetActive(entry.Rewards.Count > 0);
        if (entry.Rewards.Count > 0)
            collectableView.ShowReward(entry.Rewards[0]);
        collectableView.ShowLockState(IsPassMissing);

        var progress = entry.Progress;
        progressBar.NormalizedValue = entry.Task.Amount > 0 ? (float)progress.Progress / entry.Task.Amount : 1;
        progressText.Content = NumberLocalization.ToProgress(progress.Progress, entry.Task.Amount);
        gainText.Owner.SetActive(entry.Gain > 0);
        gainText.Content = NumberLocalization.ToAddedValue(entry.Gain);
        ShowState(GetState());
    }

    /// <param name="place">The row's index, which delays its animation.</param>
    public void Appear(int place)
    {
        group.TweenAlpha(1, AppearLength).From(0).Delay(AppearDelay * place).Unscaled();
        Transform.TweenScale(1, AppearLength).From(new Vector3(AppearScale)).Ease(EaseKind.OutBack).Delay(AppearDelay * place).Unscaled();
    }

    /// <summary>Fills the bar of a completed task, then stamps the check mark on it.</summary>
    public Sequence FillUp(float delay)
    {
        doneMark.SetActive(false);
        return new Sequence()
            .Wait(delay)
            .Append(doneBar.TweenValue(1, FillLength).From(0))
            .Call(() => doneMark.SetActive(true))
            .Append(Stamp())
            .On(this).Unscaled();
    }

    Tween Stamp() => doneMark.Transform.TweenScale(1, StampLength).From(new Vector3(StampScale)).Ease(EaseKind.OutBack);

    State GetState() => entry.Progress.State switch
    {
        TaskState.Locked => State.Locked,
        TaskState.Active => State.Active,
        TaskState.Collectable when entry.Collect is not null => IsPassMissing ? State.Pass : State.Collect,
        _ => State.Done,
    };

    bool IsPassMissing => entry.IsPremium && !seasonPass.SeasonPassPurchased;

    void ShowState(State now)
    {
        state.SetState(now.ToString());
        lockedFrame.SetActive(now == State.Locked);
        readyFrame.SetActive(now == State.Collect);
        premiumFrame.SetActive(entry.IsPremium && now != State.Collect);
        premiumTicket.SetActive(entry.IsPremium);
        passButton.SetActive(IsPassMissing && now == State.Active && entry.Collect is not null);
        doneMark.SetActive(now == State.Done);

        var isNew = !IsPassMissing && indicators.GetIndicator(entry.Context) is { Updates: > 0, Parameters: { } news } && news.Contains(entry.Id);
        notification.Owner.SetActive(now == State.Collect || (isNew && now == State.Active));
        notification.SetColor(
            now == State.Collect ? NotificationBubbleView.NotificationPriority.Important : NotificationBubbleView.NotificationPriority.Default);
    }

    [AuthoredAction] public void OnCollect() => StartRoutine(CollectRewards());

    [AuthoredAction] public void OpenSeasonPass() => ui.OpenUi(UiViews.Catalogue.SeasonPassBuyPopUp);

    IEnumerator CollectRewards()
    {
        isCollecting = true;
        CollectAnimationStarted?.Invoke();
        entry.Collect!(collectableView.Transform.Position);
        ShowState(State.Done);
        Stamp();
        yield return Wait.Seconds(RewardsTakeOff);

        group.TweenAlpha(0, FoldLength);
        yield return Tween.Value(height, 0, FoldLength, size => Rect.SetSizeAlong(1, size)).On(this);
        EndCollecting();
    }

    /// <summary>Also runs when the row is disabled during the animation, because the list waits for this call.</summary>
    void EndCollecting()
    {
        if (isCollecting)
            CollectAnimationEnded?.Invoke();
        isCollecting = false;
    }

    protected override void OnDisabled() => EndCollecting();

    void Unfold()
    {
        Tween.Kill(this, complete: true);
        Tween.Kill(group);
        Tween.Kill(Transform, complete: true);
        group.Alpha = 1;
        Rect.SetSizeAlong(1, height);
    }
}
