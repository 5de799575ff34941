using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Ui;
using QuestTexts = Quorvel.Localization.LocaKeys.Features.Quests;

namespace Quorvel.Quests;

/// <summary>The career's stages, and the tasks of the current one.</summary>
public sealed class QuestsCareerTabPresenter : QuestsTabPresenter
{
    [Authored] QuestCareerStagesView stagesView = null!;
    [Authored] SceneObject taskList = null!, otherStage = null!, guardLock = null!;
    [Authored] Text otherStageText = null!, storyStart = null!, storyFinish = null!;
    [Authored] AnimatedIconView guardView = null!;

    [Inject] readonly IQuestService questService = null!;

    public override QuestsTabType TabType => QuestsTabType.Career;
    protected override IndicatorContext Context => IndicatorContext.QuestsCareer;

    protected override void OnEnabled() => RefreshOn<QuestMessages.CareerQuestsUpdated>();

    protected override void SetView()
    {
        if (Quests.GetCurrent() is { } current)
            stagesView.Init(current.Definition, ShowStage);
    }

    void ShowStage(QuestlineDefinition stage)
    {
        if (Quests.GetCurrent() is not { } current)
            return;

        var hasTasks = stage == current.Definition && current.State == QuestlineState.Accepted;
        taskList.SetActive(hasTasks);
        otherStage.SetActive(!hasTasks);
        if (hasTasks)
        {
            ShowStory(storyStart, Loca.GetQuestlineStoryStart(stage.DefinitionId));
            ShowTasks([.. current.Definition.Tasks.Select(task => CreateEntry(current, task)).Where(task => task.Progress.State != TaskState.Collected)]);
            return;
        }

        var isAhead = stage.Order > current.Definition.Order;
        guardLock.SetActive(isAhead);
        guardView.LoadAndPlayUnit(Guard, isAhead ? Animations.UnitAnimations.Idle : Animations.UnitAnimations.Celebration, showBackground: false);
        otherStageText.Content = Loca.GetText(
            isAhead ? QuestTexts.Quest_UnAvailable
            : Quests.GetQuestLine(stage.DefinitionId) is { State: QuestlineState.Completable } ? QuestTexts.Quest_Stage_AllTaskCompleted
            : QuestTexts.Quest_Stage_Completed);
        ShowStory(storyFinish, isAhead ? null : Loca.GetQuestlineStoryFinish(stage.DefinitionId));
    }

    /// <summary>Not every stage has a story.</summary>
    static void ShowStory(Text label, string? story)
    {
        label.Owner.SetActive(story is not null);
        label.Content = story ?? "";
    }

    QuestTaskItemData CreateEntry(QuestlineVO questline, QuestTaskDefinition definition) => new(
        definition.Task.Id, definition.Task, definition.Rewards, questline.Progression[definition.Task.Id], Context,
        Collect: source => questService.CollectTask(definition, source));

    [AuthoredAction]
    public void OnGotoCurrentQuestLine()
    {
        if (Quests.GetCurrent() is { } current)
            stagesView.SetCurrent(current.Definition);
    }
}
