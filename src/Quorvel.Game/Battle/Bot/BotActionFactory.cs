using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Creates actions and passes them the services they need.</summary>
public sealed class BotActionFactory(
    Container container, IBattleSimulationDataProvider battleDataProvider, IMatchService matchService, IMessageHubService messageHub)
{
    // Services are passed explicitly: actions are created constantly, and resolving each service allocates a kilobyte.
    public T Create<T>(PlayerId playerId, int priority) where T : BotAction =>
        container.Create<T>(playerId, priority, battleDataProvider, matchService, messageHub);
}
