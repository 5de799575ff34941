using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvel.Core;

/// <summary>Stores the raw value, so that no bits are lost: {"m_rawValue": 4294967296} is 1.</summary>
sealed class Fix64JsonConverter : JsonConverter<Fix64>
{
    const string Member = "m_rawValue";

    public override Fix64 ReadJson(JsonReader reader, Type objectType, Fix64 existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        if (JToken.Load(reader) is JObject json && json.GetValue(Member, StringComparison.OrdinalIgnoreCase) is { } raw)
            return Fix64.FromRaw(raw.Value<long>());

        throw new JsonSerializationException($"Expected a fixed-point number, written as an object with the member {Member}, at '{reader.Path}'.");
    }

    public override void WriteJson(JsonWriter writer, Fix64 value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        writer.WritePropertyName(Member);
        writer.WriteValue(value.RawValue);
        writer.WritePropertyName(nameof(Fix64.RawValue));
        writer.WriteValue(value.RawValue);
        writer.WriteEndObject();
    }
}
