using Quorvel.Engine;

namespace Quorvel.GameStates;

/// <summary>
/// Makes states with their services. Each context's scene binds a subclass of its own, so that its states get what only this scene knows.
/// </summary>
public class StateFactory
{
    [Inject] readonly Container diContainer = null!;

    /// <param name="args">Constructor arguments that are no services.</param>
    public T Create<T>(params object[] args) => diContainer.Create<T>(args);
}
