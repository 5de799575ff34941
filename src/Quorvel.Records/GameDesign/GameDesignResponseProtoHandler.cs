using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Caches the game design on disk, so that a server doesn't have to send it again if nothing has changed.</summary>
public sealed class GameDesignCacheHandler(ICacheDataProvider cache) : JsonCacheDataHandler<GameDesignResponse>(cache);

/// <summary>Converts the game design in a server's response.</summary>
public sealed class GameDesignResponseProtoHandler(
    DefinitionConverterService converters,
    IGameDefinitionService gameDefinitions,
    ICacheDataProvider cache) : AsyncProtoHandler<GameDesignResponse>
{
    protected override Task Handle(GameDesignResponse message, bool isSocketPush)
    {
        // A response without content means that nothing has changed.
        if (message.Content.Count == 0)
            message = cache.GetCachedData<GameDesignResponse>();
        else if (!cache.HasCachedData<GameDesignResponse>() || cache.GetCacheDataChecksum<GameDesignResponse>() != message.Checksum)
            cache.AddDataToCache(message, message.Checksum ?? "");

        return converters.ConvertDefinitions(message.Content, gameDefinitions);
    }
}
