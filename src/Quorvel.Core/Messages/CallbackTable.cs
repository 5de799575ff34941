namespace Quorvel.Core;

/// <summary>
/// Callbacks grouped by owner, in subscription order. The arrays are replaced, never modified, so a delivery iterates them without
/// a copy while callbacks subscribe and unsubscribe.
/// </summary>
sealed class CallbackTable<TMessage> : ICallbackTable
{
    Entry[] entries = [];

    public bool IsEmpty => entries.Length == 0;

    public void Add(Action<TMessage> callback, object owner)
    {
        var entry = Find(owner);
        if (entry is null)
            entries = [.. entries, new Entry(owner, [callback])];
        else if (!entry.Callbacks.Contains(callback))
            entry.Callbacks = [.. entry.Callbacks, callback];
    }

    /// <summary>Returns false if the owner has no callbacks here.</summary>
    public bool Remove(Action<TMessage> callback, object owner)
    {
        if (Find(owner) is not { } entry)
            return false;

        // Updates the existing entry, so that a delivery in progress skips the callback if it hasn't reached this owner yet.
        entry.Callbacks = Array.FindAll(entry.Callbacks, other => other != callback);
        if (entry.Callbacks.Length == 0)
            RemoveAll(owner);
        return true;
    }

    /// <summary>Leaves the entry itself unchanged: a delivery in progress still reaches its callbacks.</summary>
    public void RemoveAll(object owner)
    {
        // No lambda: UnsubscribeAll calls this for every message type, and each call would allocate a closure.
        if (Find(owner) is { } entry && Array.IndexOf(entries, entry) is var index)
            entries = [.. entries.AsSpan(0, index), .. entries.AsSpan(index + 1)];
    }

    public void Deliver(TMessage message, ref List<Exception>? failures)
    {
        foreach (var entry in entries)
        {
            foreach (var callback in entry.Callbacks)
            {
                try
                {
                    callback(message);
                }
                catch (Exception failure)
                {
                    (failures ??= []).Add(failure);
                }
            }
        }
    }

    Entry? Find(object owner)
    {
        foreach (var entry in entries)
        {
            if (ReferenceEquals(entry.Owner, owner))
                return entry;
        }

        return null;
    }

    sealed class Entry(object owner, Action<TMessage>[] callbacks)
    {
        public readonly object Owner = owner;
        public Action<TMessage>[] Callbacks = callbacks;
    }
}

interface ICallbackTable
{
    void RemoveAll(object owner);
}
