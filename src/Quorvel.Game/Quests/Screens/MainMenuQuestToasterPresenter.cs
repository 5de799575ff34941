using System.Collections;
using System.Numerics;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>Shows a toast for each completed task, one after another. Pauses during celebrations and tutorials, whose titles it would cover.</summary>
public sealed class MainMenuQuestToasterPresenter : UiPresenter
{
    /// <summary>In seconds.</summary>
    const float SlideInLength = 0.3f, SlideOutLength = 0.2f, SparkleLength = 0.35f, SparkleDelay = 0.05f;

    [Authored] RectTransform card = null!;
    [Authored] QuestTaskItemView taskView = null!;
    [Authored] List<Transform> sparkles = [];

    /// <summary>The vertical offset of the hidden card from its visible position.</summary>
    [Authored] float hiddenOffset;

    /// <summary>How long a toast stays, and the pause before the next one, in seconds.</summary>
    [Authored] float delayQuestVisible = 2, delayQuestShowAfterClosing = 0.5f;

    [Inject] readonly IQuestService quests = null!;
    [Inject] readonly ITaskPoolDataProvider pools = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IUiRegistry openViews = null!;
    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;

    readonly List<QuestTaskProgress> waiting = [];
    Routine? showing;

    /// <summary>Whether the first waiting toast is still sliding in. If interrupted now, it is shown again later.</summary>
    bool isArriving;
    float home;

    bool IsPaused => new[]
    {
        UiViews.Catalogue.LootBoxOpeningPanel, UiViews.Catalogue.LootBoxOpeningOverviewPanel, UiViews.Catalogue.UnitRevealPopup,
        UiViews.Catalogue.UnitUpgradedPopup, UiViews.Catalogue.HeroUpgradedPopup, UiViews.Catalogue.UnlockDifficultyUI, UiViews.Catalogue.TutorialPanel,
    }.Any(openViews.IsUiOpen);

    protected override void OnLoaded()
    {
        home = card.AnchoredPosition.Y;
        card.Owner.SetActive(false);
    }

    protected override void OnOpened()
    {
        messageHub.Subscribe<QuestMessages.NewQuestProgress>(_ => ShowNewProgress(), this);
        ui.UiOpened += OnViewsChanged;
        ui.UiClosed += OnViewsChanged;
        ShowNewProgress();
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        ui.UiOpened -= OnViewsChanged;
        ui.UiClosed -= OnViewsChanged;
        Stop();
    }

    /// <summary>Only completed tasks get a toast; all other progress is marked as seen.</summary>
    void ShowNewProgress()
    {
        if (!openViews.IsUiOpen(UiViews.Catalogue.QuestsPanel))
        {
            waiting.AddRange(quests.GetNewQuestProgress().Where(progress =>
                progress.Progression.State == TaskState.Collectable && pools.GetTask(progress.Task.Id) is not { PoolType: PoolType.HiddenLifetimeTasks }));
        }

        quests.ConsumeNewQuestProgress();
        Continue();
    }

    void OnViewsChanged(IUiDefinition view, UiLayerDefinition layer)
    {
        // The quests panel shows the completed tasks itself, and the player may collect them there.
        var isAmongQuests = openViews.IsUiOpen(UiViews.Catalogue.QuestsPanel);
        if (isAmongQuests)
            waiting.Clear();
        if (isAmongQuests || IsPaused)
            Stop();
        else
            Continue();
    }

    void Continue()
    {
        if (showing is not { IsRunning: true } && !IsPaused && waiting.Count > 0)
            showing = StartRoutine(ShowAll());
    }

    void Stop()
    {
        StopRoutine(showing);
        showing = null;
        isArriving = false;
        Tween.Kill(card);
        card.Owner.SetActive(false);
    }

    IEnumerator ShowAll()
    {
        while (waiting.Count > 0)
        {
            isArriving = true;
            card.Owner.SetActive(true);
            taskView.Show(QuestTaskItemData.From(waiting[0], pools) with { Gain = 0 });
            audio.PlaySoundEffect(sounds.Resource_OtherFlyOff);
            sparkles.ForEach(sparkle => sparkle.LocalScale = Vector3.Zero);
            Place(hiddenOffset);
            var filling = taskView.FillUp(SlideInLength);
            yield return Slide(0, SlideInLength, EaseKind.OutBack);

            isArriving = false;
            waiting.RemoveAt(0);
            yield return filling;
            Sparkle();
            yield return Wait.Seconds(delayQuestVisible);
            yield return Slide(hiddenOffset, SlideOutLength, EaseKind.InQuad);
            card.Owner.SetActive(false);
            yield return Wait.Seconds(delayQuestShowAfterClosing);
        }
    }

    void Sparkle()
    {
        for (var i = 0; i < sparkles.Count; i++)
            sparkles[i].TweenScale(1, SparkleLength).Ease(EaseKind.OutBack).Delay(SparkleDelay * i).Unscaled();
    }

    void Place(float offset) => card.AnchoredPosition = card.AnchoredPosition with { Y = home + offset };
    Tween Slide(float offset, float seconds, EaseKind ease) =>
        card.TweenAnchored(card.AnchoredPosition with { Y = home + offset }, seconds).Ease(ease).Unscaled();

    [AuthoredAction]
    public void Dismiss()
    {
        if (isArriving)
            waiting.RemoveAt(0);
        Stop();
        showing = StartRoutine(ShowAllAfterSlideOut());
    }

    /// <summary>Waits as long as the toast's own exit would have taken.</summary>
    IEnumerator ShowAllAfterSlideOut()
    {
        yield return Wait.Seconds(SlideOutLength);
        yield return ShowAll();
    }
}
