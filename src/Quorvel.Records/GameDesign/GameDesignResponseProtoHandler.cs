using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Keeps the game design on disk, so that a server need not send again what has not changed.</summary>
public sealed class GameDesignCacheHandler(ICacheDataProvider cache) : JsonCacheDataHandler<GameDesignResponse>(cache);

/// <summary>Fills the store of definitions.</summary>
public sealed class GameDesignResponseProtoHandler(
    DefinitionConverterService converters,
    IGameDefinitionService gameDefinitions,
    ICacheDataProvider cache) : AsyncProtoHandler<GameDesignResponse>
{
    protected override Task Handle(GameDesignResponse message, bool isSocketPush)
    {
        // A reply without content says that nothing has changed.
        if (message.Content.Count == 0)
            message = cache.GetCachedData<GameDesignResponse>();
        else if (!cache.HasCachedData<GameDesignResponse>() || cache.GetCacheDataChecksum<GameDesignResponse>() != message.Checksum)
            cache.AddDataToCache(message, message.Checksum ?? "");

        return converters.ConvertDefinitions(message.Content, gameDefinitions);
    }
}
