using System.Text;
using Newtonsoft.Json;

namespace Quorvel.Data;

/// <summary>Turns one class of records into a file and back.</summary>
public interface ICacheDataHandler
{
    /// <summary>Another version of the game must not read what this one stored.</summary>
    bool ResetOnVersionChange { get; }

    NakamaMessage? ToNakamaMessage(byte[] bytes);

    byte[] ToBytes(NakamaMessage message);
}

/// <summary>Keeps a record as JSON. It enters itself at the cache when it is made.</summary>
public abstract class JsonCacheDataHandler<T> : ICacheDataHandler where T : NakamaMessage
{
    protected JsonCacheDataHandler(ICacheDataProvider cache) => cache.AddCacheDataHandler(typeof(T), this);

    public bool ResetOnVersionChange => true;

    public NakamaMessage? ToNakamaMessage(byte[] bytes) => JsonConvert.DeserializeObject<T>(Encoding.UTF8.GetString(bytes));

    public byte[] ToBytes(NakamaMessage message) => Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(message));
}
