using Newtonsoft.Json;
using Quorvel.Core;

namespace Quorvel.Data;

public enum CacheLogger
{
    Cache_Log = 0,
}

/// <summary>Caches large responses on disk, so that a server only has to confirm that nothing has changed.</summary>
public interface ICacheDataProvider
{
    void AddCacheDataHandler(Type recordType, ICacheDataHandler handler);

    /// <summary>Stores the record, replacing an earlier one. If that fails, the earlier one is kept.</summary>
    void AddDataToCache(NakamaMessage message, string checksum);

    bool HasCachedData<T>() where T : NakamaMessage;

    /// <summary>The checksum that came with the stored record, or an invalid one if there is none.</summary>
    string? GetCacheDataChecksum<T>() where T : NakamaMessage;

    T GetCachedData<T>() where T : NakamaMessage;

    void DeleteCachedData<T>() where T : NakamaMessage;
}

public sealed class CacheDataProvider(string dataPath, string applicationVersion) : ICacheDataProvider
{
    public const string DefaultChecksum = "invalid";
    public const string MetaDataFile = "metadata.json";

    readonly Dictionary<string, ICacheDataHandler> cacheDataHandlers = [];
    CacheMetaData metaData = new();

    public void Initialize()
    {
        metaData = LoadMetaData();
        foreach (var (key, entry) in metaData.CacheEntries)
            CoreLogger.Log(CacheLogger.Cache_Log, $"cached entry: {key} from {entry.Time} with {entry.Checksum}");

        if (metaData.Version != applicationVersion)
            CleanUpForNewVersion();
    }

    public void AddCacheDataHandler(Type recordType, ICacheDataHandler handler) => cacheDataHandlers[recordType.Name] = handler;

    public void AddDataToCache(NakamaMessage message, string checksum)
    {
        var key = message.GetType().Name;
        var previousEntry = metaData.CacheEntries.GetValueOrDefault(key);
        try
        {
            // Both files are complete before either replaces an old one, so a full disk destroys nothing.
            var bytes = GetHandler(key).ToBytes(message);
            WriteBeside(GetDataPath(key), bytes);
            metaData.CacheEntries[key] = new CacheEntry(DateTime.UtcNow.ToEpochSeconds(), checksum);
            WriteMetaDataBeside();
            PutInPlace(GetDataPath(key));
            PutInPlace(MetaDataPath);
        }
        catch (Exception exception)
        {
            if (previousEntry is null)
                metaData.CacheEntries.Remove(key);
            else
                metaData.CacheEntries[key] = previousEntry;

            // Partial files on a full disk would take the space that the player's progress needs.
            RemoveBeside(GetDataPath(key));
            RemoveBeside(MetaDataPath);
            CoreLogger.Exception(CacheLogger.Cache_Log, exception);
        }
    }

    public bool HasCachedData<T>() where T : NakamaMessage =>
        metaData.CacheEntries.ContainsKey(typeof(T).Name) && File.Exists(GetDataPath(typeof(T).Name));

    public string? GetCacheDataChecksum<T>() where T : NakamaMessage =>
        metaData.CacheEntries.TryGetValue(typeof(T).Name, out var entry) ? entry.Checksum : DefaultChecksum;

    public T GetCachedData<T>() where T : NakamaMessage
    {
        var key = typeof(T).Name;
        if (!HasCachedData<T>())
            throw new InvalidOperationException($"CacheKey '{key}' doesn't exist");

        try
        {
            return (T)GetHandler(key).ToNakamaMessage(File.ReadAllBytes(GetDataPath(key)))!;
        }
        catch (Exception exception)
        {
            DeleteCachedData<T>();
            CoreLogger.Exception(CacheLogger.Cache_Log, exception);
            throw new InvalidOperationException($"Unable to parse Cached Data for '{key}'", exception);
        }
    }

    public void DeleteCachedData<T>() where T : NakamaMessage
    {
        try
        {
            File.Delete(GetDataPath(typeof(T).Name));
            if (metaData.CacheEntries.Remove(typeof(T).Name))
                SaveMetaData();
        }
        catch (Exception exception)
        {
            CoreLogger.Exception(CacheLogger.Cache_Log, exception);
            throw;
        }
    }

    string MetaDataPath => Path.Combine(dataPath, MetaDataFile);

    static void PutInPlace(string path) => File.Move(GetPathBeside(path), path, overwrite: true);

    static string GetPathBeside(string path) => path + ".new";

    static void RemoveBeside(string path)
    {
        try
        {
            File.Delete(GetPathBeside(path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CoreLogger.Warning(CacheLogger.Cache_Log, $"Could not delete {GetPathBeside(path)}: {exception.Message}");
        }
    }

    static void WriteBeside(string path, byte[] bytes) => File.WriteAllBytes(GetPathBeside(path), bytes);

    /// <summary>Keys become file names, and the metadata file can be edited, so only names of classes are valid.</summary>
    static bool IsValidKey(string key) => key.Length > 0 && key.All(character => char.IsAsciiLetterOrDigit(character) || character == '_');

    string GetDataPath(string key) => Path.Combine(dataPath, key + ".data");

    ICacheDataHandler GetHandler(string key) =>
        cacheDataHandlers.GetValueOrDefault(key) ?? throw new InvalidOperationException($"No CacheDataHandler Registered for {key}");

    CacheMetaData LoadMetaData()
    {
        try
        {
            if (File.Exists(MetaDataPath) && JsonConvert.DeserializeObject<CacheMetaData>(File.ReadAllText(MetaDataPath)) is { } stored)
            {
                var entries = stored.CacheEntries ?? [];
                stored.CacheEntries = entries.Where(entry => entry.Value is not null && IsValidKey(entry.Key)).ToDictionary();
                return stored;
            }
        }
        catch (Exception exception)
        {
            CoreLogger.Exception(CacheLogger.Cache_Log, exception);
        }

        return new CacheMetaData();
    }

    void CleanUpForNewVersion()
    {
        try
        {
            CoreLogger.Log(
                CacheLogger.Cache_Log,
                $"cleanup cache because of version change from {metaData.Version} to {applicationVersion}");
            foreach (var (key, entry) in metaData.CacheEntries.ToList())
            {
                if (cacheDataHandlers.TryGetValue(key, out var handler) && !handler.ResetOnVersionChange)
                    continue;

                CoreLogger.Log(CacheLogger.Cache_Log, $"delete cached entry for key: {key} from {entry.Time}");
                File.Delete(GetDataPath(key));
                metaData.CacheEntries.Remove(key);
            }

            metaData.Version = applicationVersion;
            SaveMetaData();
        }
        catch (Exception exception)
        {
            CoreLogger.Exception(CacheLogger.Cache_Log, exception);
        }
    }

    void WriteMetaDataBeside() => WriteBeside(MetaDataPath, System.Text.Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(metaData)));

    void SaveMetaData()
    {
        WriteMetaDataBeside();
        PutInPlace(MetaDataPath);
    }
}
