using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until a panel shows one of its tabs.</summary>
public abstract class WaitForPanelTabChangedStep<T> : TutorialStep where T : UiMessages.PanelTabChanged
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    bool isDesiredTabOpen;

    protected abstract string TabName { get; }

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<T>(message => isDesiredTabOpen = message.TabName == TabName, this);
        yield return Wait.Until(() => isDesiredTabOpen);
        messageHubService.UnsubscribeAll(this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);
}
