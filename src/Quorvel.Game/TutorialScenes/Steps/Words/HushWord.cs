using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Whoever speaks leaves; the next step begins when he has gone.</summary>
[AuthoredType("Hush")]
sealed class HushWord : TutorialStep
{
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override IEnumerator Run() => TutorialPanelClosing.Run(uiService, messageHubService);
}
