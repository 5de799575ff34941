using System.Collections;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>Shows the task progress made in a battle, one card at a time. The first card offers a chest for watching a video.</summary>
public sealed class BattleQuestStatusView : UiBehaviour
{
    /// <summary>In seconds.</summary>
    const float SlideOutLength = 0.12f, SlideInLength = 0.2f;

    [Authored] RectTransform card = null!;
    [Authored] QuestTaskItemView taskView = null!;
    [Authored] BattleVideoRewardView videoRewardView = null!;
    [Authored] Text totalCompletedText = null!, queueText = null!;
    [Authored] DefaultButton previousButton = null!, nextButton = null!;

    [Inject] readonly ITaskPoolDataProvider pools = null!;

    IReadOnlyList<QuestTaskProgress> progress = [];
    string placement = "";
    int current;
    Routine? sliding;

    /// <summary>Includes the card with the chest.</summary>
    int CardCount => progress.Count + 1;

    /// <param name="videoPlacement">The video placement, which determines the chest.</param>
    public void ShowQuests(string videoPlacement, IReadOnlyList<QuestTaskProgress> newProgress)
    {
        (placement, progress, current) = (videoPlacement, newProgress, 0);
        var completed = progress.Count(task => task.Progression.State is TaskState.Collectable or TaskState.Collected);
        totalCompletedText.Content = Loca.GetText(LocaKeys.Features.Quests.Quest_Battle_Result_Completed, [completed]);
        ShowCard();
        sliding = StartRoutine(SlideIn(1));
    }

    void ShowCard()
    {
        queueText.SetFormatted("{0}/{1}", current + 1, CardCount);
        previousButton.SetInteractable(current > 0, desaturateOnDisable: true);
        nextButton.SetInteractable(current < CardCount - 1, desaturateOnDisable: true);
        videoRewardView.Owner.SetActive(current == 0);
        taskView.Owner.SetActive(current > 0);
        if (current == 0)
            videoRewardView.Show(placement);
        else
            taskView.Show(QuestTaskItemData.From(progress[current - 1], pools));
    }

    [AuthoredAction] public void ShowPrevious() => Step(-1);
    [AuthoredAction] public void ShowNext() => Step(1);

    void Step(int by)
    {
        if (sliding is not { IsRunning: true })
            sliding = StartRoutine(Slide(by));
    }

    /// <summary>The old card slides out, and the new one slides in from the opposite side.</summary>
    IEnumerator Slide(int by)
    {
        yield return MoveCard(-by * card.Rect.Width, SlideOutLength, EaseKind.InQuad);
        current += by;
        ShowCard();
        yield return SlideIn(by);
    }

    /// <param name="side">1 for the right, -1 for the left.</param>
    IEnumerator SlideIn(int side)
    {
        card.AnchoredPosition = card.AnchoredPosition with { X = side * card.Rect.Width };
        yield return MoveCard(0, SlideInLength, EaseKind.OutQuad);
    }

    Tween MoveCard(float x, float seconds, EaseKind ease) => card.TweenAnchored(card.AnchoredPosition with { X = x }, seconds).Ease(ease).Unscaled();

    protected override void OnDisabled()
    {
        Tween.Kill(card);
        card.AnchoredPosition = card.AnchoredPosition with { X = 0 };
    }
}
