using Quorvel.Engine;

namespace Quorvel.Battle;

public sealed class BotStrategyFactory(Container container)
{
    public T Create<T>(int priority) where T : Strategy => container.Create<T>(priority);
}
