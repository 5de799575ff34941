namespace Quorvel.Data;

/// <summary>
/// Finds the one handler of a class; of two for the same class the later one counts. The handlers are fetched on first use,
/// because they may need the very service that looks for them.
/// </summary>
sealed class HandlersByClass<THandler>(Lazy<IReadOnlyList<THandler>> handlers, Func<THandler, Type> getHandledClass)
    where THandler : class
{
    Dictionary<Type, THandler>? byClass;

    public IReadOnlyCollection<THandler> All => ByClass.Values;

    Dictionary<Type, THandler> ByClass => byClass ??= FetchHandlers();

    public THandler? Find(Type handledClass) => ByClass.GetValueOrDefault(handledClass);

    /// <exception cref="ArgumentException">Its class has a handler already.</exception>
    public void Add(THandler handler) => ByClass.Add(getHandledClass(handler), handler);

    Dictionary<Type, THandler> FetchHandlers()
    {
        var fetched = new Dictionary<Type, THandler>();
        foreach (var handler in handlers.Value)
            fetched[getHandledClass(handler)] = handler;

        return fetched;
    }
}
