using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Tells code when the animator beside it enters a state that has a <see cref="StateEntered"/>.</summary>
public sealed class AnimatorEventPublisher : Component
{
    readonly Dictionary<string, List<Action>> events = [];

    /// <param name="stateName">Its own name, or "Base." and its name.</param>
    public void AddStateListener(string stateName, Action callback)
    {
        if (!events.TryGetValue(stateName, out var callbacks)) events[stateName] = callbacks = [];
        callbacks.Add(callback);
    }

    /// <summary>From all states.</summary>
    public void RemoveStateListener(Action callback)
    {
        foreach (var callbacks in events.Values) callbacks.Remove(callback);
    }

    internal void PublishStateEntered(AnimatorState state)
    {
        foreach (var (name, callbacks) in events)
        {
            if (!state.IsNamed(name)) continue;
            // Listeners may leave while they are called.
            foreach (var callback in callbacks.ToArray()) callback();
            return;
        }
    }
}
