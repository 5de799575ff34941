using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Publishes a message that a screen would normally publish.</summary>
/// <typeparam name="T">The exact type of the message, by which the hub delivers it.</typeparam>
abstract class PublishMessageStep<T> : DirectTutorialStep where T : IMessage
{
    [Inject] protected readonly IMessageHubService messageHubService = null!;

    protected abstract T Message { get; }
    public override void Execute() => messageHubService.Publish(Message);
}
