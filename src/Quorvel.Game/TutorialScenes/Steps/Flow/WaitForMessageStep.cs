using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Waits for a message that is published after the step has started.</summary>
public abstract class WaitForMessageStep<T> : TutorialStep where T : IMessage
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    bool messageReceived;

    protected virtual bool IsMeant(T message) => true;

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<T>(message => messageReceived |= IsMeant(message), this);
        yield return Wait.Until(() => messageReceived);
        messageHubService.UnsubscribeAll(this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);
}

sealed class WaitForGarrisonReadyForInteractionStep : WaitForMessageStep<TutorialMessages.GarrisonOpenedMessage>;

sealed class WaitForMapMarkerReachMessage : WaitForMessageStep<UiMessages.MapMarkerReachedDestination>;

sealed class WaitForPvEMapCanInteract : WaitForMessageStep<UiMessages.PvEMapCanInteract>;
