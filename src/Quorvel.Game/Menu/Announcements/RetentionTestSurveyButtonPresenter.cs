using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Opens the survey from the home screen. No survey has a page at present, so the button stays hidden.</summary>
public sealed class RetentionTestSurveyButtonPresenter : Component
{
    [Authored] SceneObject container = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    protected override void OnStart() => UpdateVisibility();
    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    /// <summary>Called on each visit. From then on, changes of the survey's reward update the visibility.</summary>
    public void InitSurveyButton()
    {
        UpdateVisibility();
        messageHub.UnsubscribeAll(this);
        messageHub.Subscribe<RetentionTestMessages.SurveyRewardStateChanged>(_ => UpdateVisibility(), this);
    }

    void UpdateVisibility() => container.SetActive(false);

    [AuthoredAction] public void OpenSurvey() => ui.OpenUi(UiViews.Catalogue.RetentionTestSurveyPopup);
}
