using Quorvel.Core;

namespace Quorvel.Data;

public interface IResourceOutOfSyncDetectionService
{
    /// <summary>Notes the amount that the server has for a resource.</summary>
    void AddResourcePush(ResourceVO resource);
}

/// <summary>
/// The game changes resources at once, the server keeps the amounts that count. When the server has answered everything, the
/// two are compared, and the player gets what the server says.
/// </summary>
public sealed class ResourceOutOfSyncDetectionService(ResourcesModel resourcesModel, IResourceService resourceService)
    : IResourceOutOfSyncDetectionService
{
    // The server's last word on each resource.
    readonly OrderedDictionary<string, long> resourcePushes = [];

    public void AddResourcePush(ResourceVO resource) => resourcePushes[resource.DefinitionId] = resource.Amount;

    /// <param name="requestedEndpoints">What was asked of the server, for the log.</param>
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
