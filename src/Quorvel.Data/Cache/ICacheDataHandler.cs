using System.Text;
using Newtonsoft.Json;

namespace Quorvel.Data;

/// <summary>Serialises one class of records.</summary>
public interface ICacheDataHandler
{
    /// <summary>Whether records stored by one version of the game are discarded by the others.</summary>
    bool ResetOnVersionChange { get; }

    NakamaMessage? ToNakamaMessage(byte[] bytes);

    byte[] ToBytes(NakamaMessage message);
}

/// <summary>Stores records as JSON. It registers itself with the cache when it is created.</summary>
public abstract class JsonCacheDataHandler<T> : ICacheDataHandler where T : NakamaMessage
{
    protected JsonCacheDataHandler(ICacheDataProvider cache) => cache.AddCacheDataHandler(typeof(T), this);

    public bool ResetOnVersionChange => true;

    public NakamaMessage? ToNakamaMessage(byte[] bytes) => JsonConvert.DeserializeObject<T>(Encoding.UTF8.GetString(bytes));

    public byte[] ToBytes(NakamaMessage message) => Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(message));
}
