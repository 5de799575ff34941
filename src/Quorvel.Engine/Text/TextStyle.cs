using Newtonsoft.Json;

namespace Quorvel.Engine;

/// <summary>The look of a text. Lengths are relative to the text's size.</summary>
/// <param name="Font">A family of the project's fonts.</param>
/// <param name="Outline">The width of the outline.</param>
/// <param name="Shadow">How far the outline is repeated below the letters.</param>
/// <param name="Spacing">The extra space between letters.</param>
public sealed record TextStyle(string Font, float Outline = 0, float Shadow = 0, float Spacing = 0)
{
    /// <summary>The colour of the outline and its shadow.</summary>
    [JsonConverter(typeof(HexColor))]
    public Color OutlineColor { get; init; } = Engine.Color.Black;

    /// <summary>The colour of the letters where a tag applies this style.</summary>
    [JsonConverter(typeof(HexColor))]
    public Color? Color { get; init; }

    /// <summary>The distance between lines. The fonts' own line heights are far too large.</summary>
    public float LineHeight { get; init; } = 1.1f;

    sealed class HexColor : JsonConverter<Color>
    {
        public override bool CanWrite => false;
        public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer) => throw new NotSupportedException();

        public override Color ReadJson(JsonReader reader, Type type, Color old, bool hasOld, JsonSerializer serializer) =>
            Engine.Color.TryParse(reader.Value as string, out var c) ? c : throw new JsonSerializationException($"{reader.Path}: '{reader.Value}' is not a valid colour.");
    }
}
