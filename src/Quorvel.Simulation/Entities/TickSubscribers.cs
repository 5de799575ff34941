namespace Quorvel.Simulation;

/// <summary>
/// The subscribers of something that can happen within a tick; they are dropped at its end. Dozens of graphs subscribe anew in
/// every tick, which an ordinary event answers with a new list for each of them.
/// </summary>
sealed class TickSubscribers<THandler> where THandler : Delegate
{
    readonly List<THandler> handlers = [];

    /// <summary>Those who subscribe while it is being raised are not told any more.</summary>
    public int Count => handlers.Count;

    public THandler this[int index] => handlers[index];

    public void Add(THandler handler) => handlers.Add(handler);
    public void Remove(THandler handler) => handlers.Remove(handler);
    public void Clear() => handlers.Clear();
}
