using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

static class TutorialPanelClosing
{
    /// <summary>Ends when everybody has left and the panel is closed: one that opens earlier would be closed with it.</summary>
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
