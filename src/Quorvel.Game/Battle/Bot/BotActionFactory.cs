using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Makes actions with the services that they need to carry them out.</summary>
public sealed class BotActionFactory(
    Container container, IBattleSimulationDataProvider battleDataProvider, IMatchService matchService, IMessageHubService messageHub)
{
    // The services are handed over: the bot has ideas all the time, and to look one up costs the container a kilobyte.
    public T Create<T>(PlayerId playerId, int priority) where T : BotAction =>
        container.Create<T>(playerId, priority, battleDataProvider, matchService, messageHub);
}
