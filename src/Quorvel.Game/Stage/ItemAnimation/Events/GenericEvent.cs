using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Names an event. Two of the same name are the same event.</summary>
[AuthoredType]
public class GenericEventDefinition
{
    int hash;

    [Authored] public string Name { get; set; } = "";

    /// <summary>0: it has no name.</summary>
    public int Hash => hash != 0 || Name.Length == 0 ? hash : hash = Animator.Id(Name);

    public static GenericEventDefinition Parse(string name) => new() { Name = name };
}

/// <summary>What a step of an animation tells the scene.</summary>
public sealed class GenericEvent
{
    public required GenericEventDefinition Type { get; init; }
    public EngineObject? PayloadObject { get; init; }
    public int PayloadInt { get; init; }
    public string PayloadString { get; init; } = "";
    public bool PayloadBool { get; init; }
    public AbstractIdentifiableItem? Sender { get; init; }
    public int Hash => Type.Hash;
}

public interface IItemAnimationMessageHub
{
    void Publish(GenericEvent message);

    /// <param name="caller">Whose subscription it is.</param>
    void Subscribe(object caller, Action<GenericEvent> callback);
    void Unsubscribe(object caller, Action<GenericEvent> callback);
    void ClearAll();
}

/// <summary>The module's own hub, for scenes without the game around them. It keeps nobody alive.</summary>
sealed class ItemAnimationMessageHub : IItemAnimationMessageHub
{
    /// <summary>Bound again to its object for each call, by the method alone.</summary>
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

    /// <summary>Those who come or go meanwhile count from the next event on.</summary>
    public void Publish(GenericEvent message)
    {
        foreach (var subscriber in subscribers.ToArray()) subscriber.CreateAction()?.Invoke(message);
    }

    public void Subscribe(object caller, Action<GenericEvent> callback) => subscribers.Add(new(callback));
    public void Unsubscribe(object caller, Action<GenericEvent> callback) => subscribers.RemoveAll(s => s.Is(caller, callback));
    public void ClearAll() => subscribers.Clear();
}

sealed class SendGenericEvent : AbstractAnimationStepSingleShot
{
    [Authored] GenericEventDefinition type = new();
    [Authored] EngineObject? optionalPayloadObject;
    [Authored] int optionalPayloadInt;
    [Authored] string optionalPayloadString = "";
    [Authored] bool optionalPayloadBool;

    /// <summary>Ten coins that arrive together ring once.</summary>
    [Authored] bool onlyFirstInstance = true;

    public override bool UseOnlyFirstInstance => onlyFirstInstance;

    protected override void OnStartAnimation() => ItemAnimationServices.ItemAnimationMessageHub.Publish(new()
    {
        Type = type,
        PayloadObject = optionalPayloadObject,
        PayloadInt = optionalPayloadInt,
        PayloadString = optionalPayloadString,
        PayloadBool = optionalPayloadBool,
        Sender = Container
    });
}
