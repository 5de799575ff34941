using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Closes the tutorial panel, and waits until the characters have left.</summary>
[AuthoredType("Hush")]
sealed class HushWord : TutorialStep
{
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override IEnumerator Run() => TutorialPanelClosing.Run(uiService, messageHubService);
}
