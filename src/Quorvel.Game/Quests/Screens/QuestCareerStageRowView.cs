using System.Numerics;
using Quorvel.Core;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;
using QuestTexts = Quorvel.Localization.LocaKeys.Features.Quests;

namespace Quorvel.Quests;

/// <summary>A career stage, with its reward and the player's progress.</summary>
public sealed class QuestCareerStageRowView : UiBehaviour
{
    /// <summary>The interval between two hops of the reward, and the duration of a hop, in seconds.</summary>
    const float HopPause = 2, HopLength = 0.2f;
    const float HopHeight = 0.08f;

    [Authored] CollectableView collectableView = null!;
    [Authored] Text stageName = null!, description = null!, progressText = null!;
    [Authored] Slider progressBar = null!;
    [Authored] DefaultButton collectButton = null!;
    [Authored] SceneObject checkMark = null!, lockMark = null!, currentFrame = null!;

    [Inject] readonly IQuestDataProvider quests = null!;
    [Inject] readonly IQuestService questService = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    Action<QuestlineDefinition> onSelected = null!;

    public QuestlineDefinition Stage { get; private set; } = null!;

    public void Show(QuestlineDefinition stage, Action<QuestlineDefinition> selected)
    {
        (Stage, onSelected) = (stage, selected);
        stageName.Content = Loca.GetText(QuestTexts.Quest_Stage, [stage.Order]);
        collectableView.Owner.SetActive(stage.Rewards.Count > 0);
        if (stage.Rewards.Count > 0)
            collectableView.ShowReward(stage.Rewards[0]);
        SetViewState();
    }

    protected override void OnEnabled() => messageHub.Subscribe<QuestMessages.CareerQuestsUpdated>(_ => SetViewState(), this);
    protected override void OnDisabled()
    {
        messageHub.UnsubscribeAll(this);
        Tween.Kill(this);
    }

    /// <summary>Stages that the player has never reached have no entry.</summary>
    void SetViewState()
    {
        if (Stage is null)
            return;

        var questline = quests.GetQuestLine(Stage.DefinitionId);
        var state = questline?.State ?? QuestlineState.Unseen;
        checkMark.SetActive(state == QuestlineState.Completed);
        lockMark.SetActive(state == QuestlineState.Unseen);
        currentFrame.SetActive(state is QuestlineState.Accepted or QuestlineState.Completable);
        collectButton.Owner.SetActive(state == QuestlineState.Completable);
        Tween.Kill(this);
        Hop(0);
        if (state == QuestlineState.Completable)
            Tween.Value(0f, 1f, HopPause, Hop).Ease(EaseKind.Linear).Loops(-1).On(this).Unscaled();
        progressBar.Owner.SetActive(state is QuestlineState.Unseen or QuestlineState.Accepted);

        var done = questline?.GetCompletedQuestsAmount() ?? 0;
        progressBar.NormalizedValue = (float)done / Stage.Tasks.Count;
        progressText.Content = NumberLocalization.ToProgress(done, Stage.Tasks.Count);
        description.Content = Loca.GetText(state switch
        {
            QuestlineState.Unseen => QuestTexts.Quest_UnAvailable,
            QuestlineState.Completable => QuestTexts.Quest_Stage_AllTaskCompleted,
            QuestlineState.Completed => QuestTexts.Quest_Stage_Completed,
            _ => QuestTexts.Quest_Stage_Description,
        });
    }

    /// <summary>Makes the reward hop to show that it can be collected.</summary>
    void Hop(float time) => collectableView.Transform.LocalScale =
        new(Vector2.One + (new Vector2(-0.5f, 1) * HopHeight * MathF.Sin(MathF.PI * Math.Min(time / HopLength, 1))), 1);

    [AuthoredAction] public void Select() => onSelected(Stage);
    [AuthoredAction] public void OnCollectButton() => questService.CollectQuestline(Stage, collectButton.Transform.Position);
}
