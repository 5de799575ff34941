using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Battle;

/// <summary>Reserves resources for strategies that save them, against strategies of lower priority.</summary>
public sealed class ResourceGuard
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Bot);

    /// <summary>The priority of the strategy that blocks each resource.</summary>
    readonly Dictionary<BotResources, int> blockedResources = [];

    public bool CanResourceBeClaimed(BotResources resource, int priority) =>
        resource == BotResources.None || !blockedResources.TryGetValue(resource, out var blocker) || priority >= blocker;

    public bool BlockResource(BotResources resource, int priority)
    {
        if (!CanResourceBeClaimed(resource, priority))
            return false;

        blockedResources[resource] = priority;
        logger.Log(string.Create(CultureInfo.InvariantCulture, $"Bot: Resource Guard : Block {resource} with prio {priority}"));
        return true;
    }

    /// <summary>Only the priority that blocked the resource can release it.</summary>
    public void ReleaseResource(BotResources resource, int priority)
    {
        if (!blockedResources.TryGetValue(resource, out var blocker) || blocker != priority)
            return;

        blockedResources.Remove(resource);
        logger.Log(string.Create(CultureInfo.InvariantCulture, $"Bot: Resource Guard : Release {resource} with prio {priority}"));
    }

    public void ReleaseAll() => blockedResources.Clear();
}
