namespace Quorvel.Data;

/// <summary>
/// Finds the handler for a class. If there are several, the last one is used. The handlers are resolved
/// on first use, as they may depend on the service that looks for them.
/// </summary>
sealed class HandlersByClass<THandler>(Lazy<IReadOnlyList<THandler>> handlers, Func<THandler, Type> getHandledClass)
    where THandler : class
{
    Dictionary<Type, THandler>? byClass;

    public IReadOnlyCollection<THandler> All => ByClass.Values;

    Dictionary<Type, THandler> ByClass => byClass ??= FetchHandlers();

    public THandler? Find(Type handledClass) => ByClass.GetValueOrDefault(handledClass);

    /// <exception cref="ArgumentException">The class already has a handler.</exception>
    public void Add(THandler handler) => ByClass.Add(getHandledClass(handler), handler);

    Dictionary<Type, THandler> FetchHandlers()
    {
        var fetched = new Dictionary<Type, THandler>();
        foreach (var handler in handlers.Value)
            fetched[getHandledClass(handler)] = handler;

        return fetched;
    }
}
