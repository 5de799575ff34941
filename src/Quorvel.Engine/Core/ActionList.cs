namespace Quorvel.Engine;

/// <summary>The callbacks of an event: those wired in a file, then those that code adds and removes.</summary>
public sealed class ActionList : IActionList
{
    // Replaced on every change, so a running Invoke isn't affected and needs no copy.
    Action[] listeners = [];

    public void Add(Action listener) => listeners = [.. listeners, listener];
    public void Remove(Action listener) => listeners = ActionLists.Without(listeners, listener);
    public void RemoveAll() => listeners = [];

    /// <summary>The calls wired in a file: they run first, and code cannot remove them.</summary>
    AuthoredCall[] IActionList.Authored { get; set; } = [];

    public void Invoke()
    {
        var (first, then) = (((IActionList)this).Authored, listeners);
        foreach (var call in first) call.Invoke(null);
        foreach (var a in then)
            try { a(); }
            catch (Exception e) { Diagnostics.Exception(e, a.Target as EngineObject); }
    }
}

/// <inheritdoc cref="ActionList"/>
public sealed class ActionList<T> : IActionList
{
    Action<T>[] listeners = [];

    public void Add(Action<T> listener) => listeners = [.. listeners, listener];
    public void Remove(Action<T> listener) => listeners = ActionLists.Without(listeners, listener);
    public void RemoveAll() => listeners = [];

    AuthoredCall[] IActionList.Authored { get; set; } = [];

    public void Invoke(T value)
    {
        var (first, then) = (((IActionList)this).Authored, listeners);
        if (first.Length > 0)
        {
            object? boxed = value;
            foreach (var call in first) call.Invoke(boxed);
        }
        foreach (var a in then)
            try { a(value); }
            catch (Exception e) { Diagnostics.Exception(e, a.Target as EngineObject); }
    }
}

interface IActionList { AuthoredCall[] Authored { get; set; } }

static class ActionLists
{
    /// <summary>Calls every listener of an event, even after one has thrown.</summary>
    internal static void CallEach<T>(this T? listeners, Action<T> call) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try { call(listener); }
            catch (Exception e) { Diagnostics.Exception(e, listener.Target as EngineObject); }
    }

    /// <summary>The same without a closure, for frequent events.</summary>
    internal static void CallEach<T>(this Action<T>? listeners, T with)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try { listener(with); }
            catch (Exception e) { Diagnostics.Exception(e, listener.Target as EngineObject); }
    }

    internal static T[] Without<T>(T[] all, T one) where T : Delegate
    {
        int i = Array.IndexOf(all, one);
        return i < 0 ? all : [.. all.AsSpan(0, i), .. all.AsSpan(i + 1)];
    }
}
