using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Tells the game something that a screen would tell it.</summary>
/// <typeparam name="T">The very kind of message: the hub delivers by it.</typeparam>
abstract class PublishMessageStep<T> : DirectTutorialStep where T : IMessage
{
    [Inject] protected readonly IMessageHubService messageHubService = null!;

    protected abstract T Message { get; }
    public override void Execute() => messageHubService.Publish(Message);
}
