namespace Quorvel.Data;

/// <summary>The index of the cache, as stored in its file.</summary>
sealed class CacheMetaData
{
    /// <summary>The version of the game that last cleaned up the cache.</summary>
    public string? Version { get; set; }

    public Dictionary<string, CacheEntry> CacheEntries { get; set; } = [];
}

/// <param name="Time">When it was stored, in Unix seconds.</param>
/// <param name="Checksum">The server's checksum for this state of the record.</param>
sealed record CacheEntry(long Time, string? Checksum);
