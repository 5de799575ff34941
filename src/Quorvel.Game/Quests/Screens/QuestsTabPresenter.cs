using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.StatusIndicators;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>A tab of the quests panel. It lists tasks, and refreshes the list when they change.</summary>
public abstract class QuestsTabPresenter : UiBehaviour
{
    /// <summary>The unit shown in locked and completed lists.</summary>
    protected const string Guard = "unit_sentry";

    /// <summary>Up to this number of tasks, the list shows a character in the empty space below them.</summary>
    const int TasksWithCompany = 2;

    [Authored] TabButtonView tabButton = null!;
    [Authored] RowList rows = null!;
    [Authored] ScrollView scrollView = null!;
    [Authored] SceneObject company = null!;

    [Inject] readonly IStatusIndicatorService indicatorService = null!;
    [Inject] readonly IStatusIndicatorDataProvider indicators = null!;
    [Inject] protected readonly IMessageHubService MessageHub = null!;
    [Inject] protected readonly IQuestDataProvider Quests = null!;

    /// <summary>The number of rows with a running collect animation. The list isn't refreshed until all have ended.</summary>
    int runningCollects;
    bool isRefreshRequested, isAppearing;

    public abstract QuestsTabType TabType { get; }
    protected abstract IndicatorContext Context { get; }
    protected virtual bool IsLocked => false;

    public TabButtonView TabButton => tabButton;

    public void Show(bool isShown)
    {
        tabButton.SetSelected(isShown);
        tabButton.SetSelectable(!IsLocked);
        Owner.SetActive(isShown);
        if (!isShown)
            return;
        isAppearing = true;
        SetView();
        isAppearing = false;
        scrollView.NormalizedPosition = new(0, 1);
    }

    protected abstract void SetView();

    protected void ShowTasks(IReadOnlyList<QuestTaskItemData> tasks)
    {
        company.SetActive(tasks.Count is > 0 and <= TasksWithCompany);
        var place = 0;
        rows.Show<QuestTaskItemView, QuestTaskItemData>(tasks, (row, task) =>
        {
            row.CollectAnimationStarted = () => runningCollects++;
            row.CollectAnimationEnded = () => runningCollects--;
            row.Show(task);
            if (isAppearing)
                row.Appear(place++);
        });
    }

    /// <summary>Only sets a flag, so that several messages in a frame cause a single refresh.</summary>
    protected void RefreshOn<T>() where T : class, IMessage => MessageHub.Subscribe<T>(_ => isRefreshRequested = true, this);

    protected override void OnUpdate(float dt)
    {
        if (!isRefreshRequested || runningCollects > 0)
            return;
        isRefreshRequested = false;
        SetView();
    }

    /// <summary>Marks the tab's new tasks as seen.</summary>
    protected override void OnDisabled()
    {
        MessageHub.UnsubscribeAll(this);
        isRefreshRequested = false;
        if (indicators.GetIndicator(Context) is { Updates: > 0, Parameters: { Count: > 0 } news })
            indicatorService.MarkAsSeen(Context, [.. news]);
    }
}
