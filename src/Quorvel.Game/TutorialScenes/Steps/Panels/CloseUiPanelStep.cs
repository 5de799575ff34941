using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Doesn't wait until the characters have left.</summary>
sealed class CloseUiPanelStep : TutorialStep
{
    [Authored] readonly bool closeIntroductionPanel;
    [Authored] readonly bool closeTutorialPanel;
    [Authored] readonly bool closeVignettePanel;
    [Authored] readonly List<TutorialCharacterPosition> characterPositionToClose = [];
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override IEnumerator Run()
    {
        if (closeIntroductionPanel)
            uiService.CloseUi(UiViews.Catalogue.TutorialIntroductionPanel, UiLayers.Tutorial);
        if (closeTutorialPanel)
        {
            string[] positions = [.. characterPositionToClose.Select(position => position.ToString())];
            messageHubService.Publish(new TutorialMessages.CloseTutorialPanel(OnTutorialPanelClosed, positions));
        }
        if (closeVignettePanel)
            uiService.CloseUi(UiViews.Catalogue.VignetteBackgroundPanel, UiLayers.Background);
        yield break;
    }

    void OnTutorialPanelClosed()
    {
        if (characterPositionToClose.Count == 0)
            uiService.CloseUi(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial);
    }
}
