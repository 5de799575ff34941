using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Calls listeners when the animator on the same object enters a state that has a <see cref="StateEntered"/>.</summary>
public sealed class AnimatorEventPublisher : Component
{
    readonly Dictionary<string, List<Action>> events = [];

    /// <param name="stateName">The state's name, optionally prefixed with "Base.".</param>
    public void AddStateListener(string stateName, Action callback)
    {
        if (!events.TryGetValue(stateName, out var callbacks)) events[stateName] = callbacks = [];
        callbacks.Add(callback);
    }

    /// <summary>Removes the callback from all states.</summary>
    public void RemoveStateListener(Action callback)
    {
        foreach (var callbacks in events.Values) callbacks.Remove(callback);
    }

    internal void PublishStateEntered(AnimatorState state)
    {
        foreach (var (name, callbacks) in events)
        {
            if (!state.IsNamed(name)) continue;
            // Copied, because callbacks may remove themselves.
            foreach (var callback in callbacks.ToArray()) callback();
            return;
        }
    }
}
