using Quorvel.Engine;

namespace Quorvel.GameStates;

/// <summary>Creates states with injected services. Each context's scene binds its own subclass, so that its states also get the services of that scene.</summary>
public class StateFactory
{
    [Inject] readonly Container diContainer = null!;

    /// <param name="args">Constructor arguments that are not services.</param>
    public T Create<T>(params object[] args) => diContainer.Create<T>(args);
}
