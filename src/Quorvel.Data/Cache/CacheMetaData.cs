namespace Quorvel.Data;

/// <summary>The list of what is cached, as it stands in its file.</summary>
sealed class CacheMetaData
{
    /// <summary>The version of the game that last cleaned up.</summary>
    public string? Version { get; set; }

    public Dictionary<string, CacheEntry> CacheEntries { get; set; } = [];
}

/// <param name="Time">When it was stored, in Unix seconds.</param>
/// <param name="Checksum">What the server calls this state of the record.</param>
sealed record CacheEntry(long Time, string? Checksum);
