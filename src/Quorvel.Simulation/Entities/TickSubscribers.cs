namespace Quorvel.Simulation;

/// <summary>
/// The handlers of an event, which are removed at the end of each tick. Dozens of graphs subscribe again in every tick, and an ordinary
/// event would allocate for each of them.
/// </summary>
sealed class TickSubscribers<THandler> where THandler : Delegate
{
    readonly List<THandler> handlers = [];

    /// <summary>Read it before raising the event, so that handlers added meanwhile are not called.</summary>
    public int Count => handlers.Count;

    public THandler this[int index] => handlers[index];

    public void Add(THandler handler) => handlers.Add(handler);
    public void Remove(THandler handler) => handlers.Remove(handler);
    public void Clear() => handlers.Clear();
}
