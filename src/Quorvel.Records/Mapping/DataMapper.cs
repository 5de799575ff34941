using System.Globalization;
using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Converts records to JSON and back.</summary>
public static class DataMapper
{
    const int ExcerptLength = 80;

    // Only contains the data records of this assembly, so that a text can't create objects of any other type.
    static readonly Dictionary<string, Type> PackedTypes = typeof(DataMapper).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(NakamaDto)))
        .ToDictionary(type => type.Name, StringComparer.Ordinal);

    /// <summary>A list that is null in the JSON remains an empty list in the record.</summary>
    public static JsonSerializerSettings JsonSettings { get; } = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        MissingMemberHandling = MissingMemberHandling.Ignore,
        TypeNameHandling = TypeNameHandling.None,
        Culture = CultureInfo.InvariantCulture,
        Converters = { new TimeSpanConverter() },
    };

    /// <summary>Logs every record that is read. Only for debugging, as this writes thousands of lines at every start.</summary>
    public static bool PrintLogs { get; set; }

    /// <summary>Logs records of unknown types. A newer server may send many of them.</summary>
    public static bool PrintErrors { get; set; } = true;

    public static IReadOnlyCollection<string> PackedTypeNames => PackedTypes.Keys;

    public static PackedDto Pack(NakamaDto record) => new()
    {
        typeUid = record.GetType().Name,
        data = JsonConvert.SerializeObject(record, JsonSettings),
    };

    /// <summary>Returns null if the type is unknown or the text is damaged, so that a faulty record doesn't affect the others.</summary>
    public static NakamaDto? Unpack(PackedDto packed)
    {
        if (PrintLogs)
            CoreLogger.Log($"{nameof(DataMapper)}: Unpacking '{nameof(PackedDto)}' with '{nameof(packed.typeUid)}' = '{packed.typeUid}'");
        if (packed.typeUid is null || !PackedTypes.TryGetValue(packed.typeUid, out var type))
        {
            if (PrintErrors)
                CoreLogger.Error($"DataMapper: Error: unhandled id '{packed.typeUid}'");
            return null;
        }

        try
        {
            if (PrintLogs)
                CoreLogger.Log($"{nameof(DataMapper)}: '{nameof(packed.data)}' = {packed.data}");
            var record = (NakamaDto?)JsonConvert.DeserializeObject(packed.data ?? "", type, JsonSettings)
                ?? throw new JsonException("The text is empty.");
            if (PrintLogs)
                CoreLogger.Log($"{nameof(DataMapper)}: Deserialized Result Type: '{record.GetType().Name}'");
            return record;
        }
        catch (JsonException exception)
        {
            CoreLogger.Error($"DataMapper: {type.Name} is damaged: {exception.Message} It begins with: {Excerpt(packed.data)}");
            return null;
        }
    }

    /// <summary>Returns the valid records, in the same order.</summary>
    public static IEnumerable<NakamaDto> Unpack(IEnumerable<PackedDto> packed)
    {
        foreach (var one in packed)
        {
            if (Unpack(one) is { } record)
                yield return record;
        }
    }

    static string? Excerpt(string? data) => data?.Length > ExcerptLength ? data[..ExcerptLength] + "…" : data;

    /// <summary>Time spans are stored as whole nanoseconds.</summary>
    sealed class TimeSpanConverter : JsonConverter<TimeSpan>
    {
        public override TimeSpan ReadJson(JsonReader reader, Type type, TimeSpan present, bool hasPresent, JsonSerializer serializer) =>
            reader is { TokenType: JsonToken.Integer, Value: long nanoseconds }
                ? TimeSpan.FromTicks(nanoseconds / TimeSpan.NanosecondsPerTick)
                : throw new JsonSerializationException(
                    $"Expected a time span as a whole number of nanoseconds, not {reader.Value} ({reader.Path}).");

        public override void WriteJson(JsonWriter writer, TimeSpan value, JsonSerializer serializer) =>
            writer.WriteValue(value.Ticks * TimeSpan.NanosecondsPerTick);
    }
}
