using Newtonsoft.Json;

namespace Quorvel.Engine;

/// <summary>How letters of a style look. Lengths count in sizes of the letters.</summary>
/// <param name="Font">A family of the project's fonts.</param>
/// <param name="Outline">How thick the rim is around the letters.</param>
/// <param name="Shadow">How far below the letters the rim stands once more.</param>
/// <param name="Spacing">Between letters.</param>
public sealed record TextStyle(string Font, float Outline = 0, float Shadow = 0, float Spacing = 0)
{
    /// <summary>Of the rim and its shadow.</summary>
    [JsonConverter(typeof(HexColor))]
    public Color OutlineColor { get; init; } = Engine.Color.Black;

    /// <summary>Of the letters, where a text takes on this style for some words.</summary>
    [JsonConverter(typeof(HexColor))]
    public Color? Color { get; init; }

    /// <summary>From one line to the next. The fonts' own are far too tall.</summary>
    public float LineHeight { get; init; } = 1.1f;

    sealed class HexColor : JsonConverter<Color>
    {
        public override bool CanWrite => false;
        public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer) => throw new NotSupportedException();

        public override Color ReadJson(JsonReader reader, Type type, Color old, bool hasOld, JsonSerializer serializer) =>
            Engine.Color.TryParse(reader.Value as string, out var c) ? c : throw new JsonSerializationException($"{reader.Path}: '{reader.Value}' is no colour.");
    }
}
