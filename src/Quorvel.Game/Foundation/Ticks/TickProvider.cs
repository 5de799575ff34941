using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ticks;

public enum TickProviderLoggerTags
{
    TickProvider_Debug = 0,
}

/// <remarks>The slower rates don't catch up: after a long frame they are called once with the whole elapsed time, and their period restarts at zero.</remarks>
sealed class TickProvider : ITickProvider, ITickable, IDisposable
{
    const float DelayOncePerSecond = 1;
    const float DelayOncePer200Ms = 0.2f;
    const int InitialCapacity = 32;

    readonly record struct UnsubscribeRecord(Action<float> Action, List<Action<float>> List);

    readonly List<Action<float>> actionsOncePerFrame = new(InitialCapacity);
    readonly List<Action<float>> actionsOncePerSecond = new(InitialCapacity);
    readonly List<Action<float>> actionsOncePer200Ms = new(InitialCapacity);
    readonly List<UnsubscribeRecord> actionsToUnsubscribe = new(InitialCapacity);
    float expiredTimeSinceLastUpdatePerSecond, expiredTimeSinceLastUpdatePer200Ms;
    bool inTick;

    public void Subscribe(Action<float> action, TriggerType type)
    {
        var list = ListOf(type);
        // Revokes an unsubscription from the same tick, as when a countdown's end starts the next one.
        actionsToUnsubscribe.RemoveAll(left => left == new UnsubscribeRecord(action, list));
        if (!list.Contains(action))
            list.Add(action);
    }

    public void Unsubscribe(Action<float> action, TriggerType type)
    {
        var list = ListOf(type);
        if (inTick)
            actionsToUnsubscribe.Add(new(action, list));
        else
            list.Remove(action);
    }

    List<Action<float>> ListOf(TriggerType type) => type switch
    {
        TriggerType.OncePerFrame => actionsOncePerFrame,
        TriggerType.OncePerSecond => actionsOncePerSecond,
        TriggerType.OncePer200Ms => actionsOncePer200Ms,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    public void Tick() => Tick(Time.Delta);

    public void Tick(float deltaTime)
    {
        inTick = true;
        CallAll(actionsOncePerFrame, TriggerType.OncePerFrame, deltaTime);
        CallIfDue(actionsOncePer200Ms, TriggerType.OncePer200Ms, ref expiredTimeSinceLastUpdatePer200Ms, DelayOncePer200Ms, deltaTime);
        CallIfDue(actionsOncePerSecond, TriggerType.OncePerSecond, ref expiredTimeSinceLastUpdatePerSecond, DelayOncePerSecond, deltaTime);
        inTick = false;

        foreach (var (action, list) in actionsToUnsubscribe)
            list.Remove(action);
        actionsToUnsubscribe.Clear();
    }

    static void CallIfDue(List<Action<float>> actions, TriggerType type, ref float expired, float delay, float deltaTime)
    {
        expired += deltaTime;
        if (expired < delay)
            return;
        CallAll(actions, type, expired);
        expired = 0;
    }

    static void CallAll(List<Action<float>> actions, TriggerType type, float deltaTime)
    {
        // Callbacks added meanwhile are first called next time. A callback may also reload the game, which clears the list.
        int count = actions.Count;
        for (int i = 0; i < count && i < actions.Count; i++)
        {
            var action = actions[i];
            try
            {
                action(deltaTime);
            }
            catch (Exception exception)
            {
                CoreLogger.ErrorFormat(
                    TickProviderLoggerTags.TickProvider_Debug, null, "Failed to execute {0}::{1} at {2}.\nException is: {3}",
                    action.Target, action.Method.Name, type, exception);
            }
        }
    }

    public void Dispose()
    {
        actionsOncePerFrame.Clear();
        actionsOncePerSecond.Clear();
        actionsOncePer200Ms.Clear();
        actionsToUnsubscribe.Clear();
    }
}
