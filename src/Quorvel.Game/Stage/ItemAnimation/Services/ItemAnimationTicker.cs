using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

public interface IItemAnimationTicker
{
    /// <param name="callback">Receives the frame's duration in seconds.</param>
    void Subscribe(Action<float> callback);
    void Unsubscribe(Action<float> callback);
}

/// <summary>
/// Calls every playing container once a frame. Subscriptions and unsubscriptions are applied before the next tick, in the order of the calls, so a
/// container that stops and plays again within one tick stays subscribed.
/// </summary>
class ItemAnimationTicker : IItemAnimationTicker
{
    readonly record struct AddRemove(bool IsAdd, Action<float> Action);

    readonly List<Action<float>> listeners = [];
    readonly List<AddRemove> listenersToAddOrRemove = [];
    ItemAnimationTickerComponent? component;

    public void Subscribe(Action<float> callback)
    {
        EnsureTicks();
        listenersToAddOrRemove.Add(new(true, callback));
    }

    public void Unsubscribe(Action<float> callback) => listenersToAddOrRemove.Add(new(false, callback));

    /// <summary>Creates a component that ticks the module, for scenes without the game's services.</summary>
    protected virtual void EnsureTicks()
    {
        if (component.IsAlive()) return;
        var ticker = new SceneObject("Ticker");
        ticker.KeepAcrossScenes();
        component = ticker.Add<ItemAnimationTickerComponent>();
        component.TickService = this;
    }

    public void DoUpdate(float timeDelta)
    {
        foreach (var (isAdd, action) in listenersToAddOrRemove)
            if (!isAdd) listeners.Remove(action);
            else if (!listeners.Contains(action)) listeners.Add(action);
        listenersToAddOrRemove.Clear();

        foreach (var listener in listeners)
            try { listener(timeDelta); }
            catch (Exception e) { Diagnostics.Exception(e, listener.Target as EngineObject); }
    }
}

sealed class ItemAnimationTickerComponent : Component
{
    internal ItemAnimationTicker TickService { get; set; } = null!;

    protected override void OnUpdate(float dt) => TickService.DoUpdate(dt);
    protected override void OnAppQuit() => Destroy(Owner);
}
