using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Makes actions with the services that they need to carry them out.</summary>
public sealed class BotActionFactory(Container container)
{
    public T Create<T>(PlayerId playerId, int priority) where T : BotAction => container.Create<T>(playerId, priority);
}

public sealed class BotStrategyFactory(Container container)
{
    public T Create<T>(int priority) where T : Strategy => container.Create<T>(priority);
}
