using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Wraps an animation's event for the game's message hub.</summary>
public sealed class ItemAnimationMessage(GenericEvent genericEvent) : IMessage
{
    public GenericEvent GenericEvent { get; } = genericEvent;
}

sealed class QuorvelItemAnimationMessageHub(IMessageHubService messageHubService) : IItemAnimationMessageHub, IInitializable
{
    readonly record struct Subscription(object Caller, Action<GenericEvent> Action, Action<ItemAnimationMessage> Unpack);

    readonly List<Subscription> subscriptions = [];

    public void Initialize() => ItemAnimationServices.ItemAnimationMessageHub = this;

    public void Publish(GenericEvent message) => messageHubService.Publish(new ItemAnimationMessage(message));

    public void Subscribe(object caller, Action<GenericEvent> callback)
    {
        Action<ItemAnimationMessage> unpack = message => callback(message.GenericEvent);
        subscriptions.Add(new(caller, callback, unpack));
        messageHubService.Subscribe(unpack, caller);
    }

    /// <summary>Removes the latest of several equal subscriptions.</summary>
    public void Unsubscribe(object caller, Action<GenericEvent> callback) =>
        RemoveAt(subscriptions.FindLastIndex(s => s.Caller == caller && s.Action == callback));

    public void ClearAll()
    {
        while (subscriptions.Count > 0) RemoveAt(subscriptions.Count - 1);
    }

    void RemoveAt(int i)
    {
        if (i < 0) return;
        messageHubService.Unsubscribe(subscriptions[i].Unpack, subscriptions[i].Caller);
        subscriptions.RemoveAt(i);
    }
}
