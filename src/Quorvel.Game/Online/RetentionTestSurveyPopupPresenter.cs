using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Online;

public sealed class RetentionTestSurveyPopupPresenter : UiPresenter
{
    [Authored] DefaultButton surveyButton = null!;

    [Inject] readonly RetentionTestService survey = null!;

    protected override void OnOpened() => survey.MarkSurveySeen();

    [AuthoredAction]
    public void Answer()
    {
        survey.GrantSurveyReward(new FlyingResourceOrigin(surveyButton.Transform.Position));
        if (RetentionTestService.SurveyUrl.Length > 0)
            App.OpenUrl(RetentionTestService.SurveyUrl);
        Close();
    }
}
