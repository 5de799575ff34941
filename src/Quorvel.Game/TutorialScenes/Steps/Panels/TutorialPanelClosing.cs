using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

static class TutorialPanelClosing
{
    /// <summary>Waits until the characters have left and the panel is closed. A panel opened before that would be closed as well.</summary>
    public static IEnumerator Run(IUiService uiService, IMessageHubService messageHub)
    {
        bool isClosed = false;
        messageHub.Publish(new TutorialMessages.CloseTutorialPanel(() =>
        {
            uiService.CloseUi(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial);
            isClosed = true;
        }));
        yield return Wait.Until(() => isClosed);
    }
}
