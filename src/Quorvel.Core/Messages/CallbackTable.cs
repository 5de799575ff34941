namespace Quorvel.Core;

/// <summary>
/// Callbacks, held under the objects that they belong to, in the order in which they came. All arrays are replaced and never
/// changed, so a delivery walks them as they are, without a copy, while callbacks subscribe and unsubscribe.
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

    /// <summary>False when the owner holds no callbacks here.</summary>
    public bool Remove(Action<TMessage> callback, object owner)
    {
        if (Find(owner) is not { } entry)
            return false;

        // Changed in place: a delivery that has not reached this owner yet leaves the callback out.
        entry.Callbacks = Array.FindAll(entry.Callbacks, other => other != callback);
        if (entry.Callbacks.Length == 0)
            RemoveAll(owner);
        return true;
    }

    /// <summary>The entry itself stays whole: a delivery that is under way still reaches its callbacks.</summary>
    public void RemoveAll(object owner)
    {
        // Without a lambda: its closure would be made for each of the game's messages whenever a single row of a list leaves.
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
