using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Online;

public sealed class RetentionTestSurveyPopupPresenter : UiPresenter
{
    [Authored] DefaultButton surveyButton = null!;

    [Inject] readonly RetentionTestImplementation survey = null!;

    protected override void OnOpened() => survey.MarkSurveySeen();

    [AuthoredAction]
    public void Answer()
    {
        survey.GrantSurveyReward(new FlyingResourceOrigin(surveyButton.Transform.Position));
        if (RetentionTestImplementation.GetSurveyURL() is { Length: > 0 } url)
            App.OpenUrl(url);
        Close();
    }
}
