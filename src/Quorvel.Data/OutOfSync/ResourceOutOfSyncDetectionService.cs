using Quorvel.Core;

namespace Quorvel.Data;

public interface IResourceOutOfSyncDetectionService
{
    /// <summary>Records the server's amount of a resource.</summary>
    void AddResourcePush(ResourceVO resource);
}

/// <summary>
/// The game changes resources immediately, but the server's amounts are authoritative. When the server has answered
/// all requests, the two are compared, and the player's amounts are set to the server's.
/// </summary>
public sealed class ResourceOutOfSyncDetectionService(ResourcesModel resourcesModel, IResourceService resourceService)
    : IResourceOutOfSyncDetectionService
{
    // The latest amount of each resource from the server.
    readonly OrderedDictionary<string, long> resourcePushes = [];

    public void AddResourcePush(ResourceVO resource) => resourcePushes[resource.DefinitionId] = resource.Amount;

    /// <param name="requestedEndpoints">The calls made to the server, for the log.</param>
    public void OnRequestQueueCompleted(params IEnumerable<string> requestedEndpoints)
    {
        var isOutOfSync = false;
        foreach (var (id, expected) in resourcePushes)
        {
            var owned = resourcesModel.Resources.GetValueOrDefault(id).Amount;
            if (owned == expected)
                continue;

            isOutOfSync = true;
            CoreLogger.Warning(
                LoggerGame.Game_Error,
                $"Detected out of sync resource '{id}'. FE={owned}, BE={expected} ({owned - expected}). Requested Endpoints:\n- {string.Join("\n- ", requestedEndpoints)}");
            resourceService.ModifyResource(id, expected - owned);
        }

        if (isOutOfSync)
            CoreLogger.Error(LoggerGame.Game_Error, "Resources out of sync");

        resourcePushes.Clear();
    }
}
