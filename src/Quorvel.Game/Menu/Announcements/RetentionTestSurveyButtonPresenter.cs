using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>The way to the survey on the home screen. No survey has a page at present, so the button stays hidden.</summary>
public sealed class RetentionTestSurveyButtonPresenter : Component
{
    [Authored] SceneObject container = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    protected override void OnStart() => UpdateVisibility();
    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    /// <summary>At each visit; a reward that is granted meanwhile decides anew.</summary>
    public void InitSurveyButton()
    {
        UpdateVisibility();
        messageHub.UnsubscribeAll(this);
        messageHub.Subscribe<RetentionTestMessages.SurveyRewardStateChanged>(_ => UpdateVisibility(), this);
    }

    void UpdateVisibility() => container.SetActive(false);

    [AuthoredAction] public void OpenSurvey() => ui.OpenUi(UiViews.Catalogue.RetentionTestSurveyPopup);
}
