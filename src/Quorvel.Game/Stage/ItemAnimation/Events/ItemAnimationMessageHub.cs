namespace Quorvel.ItemAnimation;

public interface IItemAnimationMessageHub
{
    void Publish(GenericEvent message);

    /// <param name="caller">The subscription's owner.</param>
    void Subscribe(object caller, Action<GenericEvent> callback);
    void Unsubscribe(object caller, Action<GenericEvent> callback);
    void ClearAll();
}

/// <summary>The module's own hub, for scenes without the game's services. Holds its subscribers weakly.</summary>
sealed class ItemAnimationMessageHub : IItemAnimationMessageHub
{
    /// <summary>Stores a method and a weak reference to its target, from which a delegate is created for each call.</summary>
    sealed class Subscription(Action<GenericEvent> callback)
    {
        readonly WeakReference<object>? target = callback.Target is { } t ? new(t) : null;
        readonly System.Reflection.MethodInfo method = callback.Method;

        internal bool Is(object caller, Action<GenericEvent> other) =>
            method == other.Method && target != null && target.TryGetTarget(out object? t) && ReferenceEquals(t, caller);

        internal Action<GenericEvent>? CreateAction()
        {
            if (target == null) return method.CreateDelegate<Action<GenericEvent>>();
            return target.TryGetTarget(out object? t) ? method.CreateDelegate<Action<GenericEvent>>(t) : null;
        }
    }

    readonly List<Subscription> subscribers = [];

    /// <summary>Subscribing or unsubscribing during the call takes effect with the next event.</summary>
    public void Publish(GenericEvent message)
    {
        foreach (var subscriber in subscribers.ToArray()) subscriber.CreateAction()?.Invoke(message);
    }

    public void Subscribe(object caller, Action<GenericEvent> callback) => subscribers.Add(new(callback));
    public void Unsubscribe(object caller, Action<GenericEvent> callback) => subscribers.RemoveAll(s => s.Is(caller, callback));
    public void ClearAll() => subscribers.Clear();
}
