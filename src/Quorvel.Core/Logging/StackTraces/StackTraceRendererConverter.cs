using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvel.Core;

/// <summary>Reads a renderer from its name, or from an object with the name under "Type" and the renderer's options.</summary>
sealed class StackTraceRendererConverter : JsonConverter<StackTraceRenderer>
{
    public override bool CanWrite => false;

    public override StackTraceRenderer ReadJson(
        JsonReader reader, Type objectType, StackTraceRenderer? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var json = JToken.Load(reader);
        var name = (json is JObject ? json["Type"] : json)?.ToString();
        StackTraceRenderer renderer = name switch
        {
            "Engine" => new EngineStackTraceRenderer(),
            "Custom" => new CustomStackTraceRenderer(),
            "Fast" => new FastStackTraceRenderer(),
            _ => throw new JsonSerializationException($"'{name}' is not a stack trace renderer; expected Engine, Custom or Fast."),
        };
        if (json is JObject options)
            serializer.Populate(options.CreateReader(), renderer);
        return renderer;
    }

    public override void WriteJson(JsonWriter writer, StackTraceRenderer? value, JsonSerializer serializer) => throw new NotSupportedException();
}
