using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Quorvel.Engine;

namespace Quorvel.WebView;

/// <summary>In pixels, from the upper left corner of the screen.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record RectVO(int X, int Y, int Width, int Height)
{
    internal static RectVO Of(RectF rect) => new((int)rect.X, (int)rect.Y, (int)rect.Width, (int)rect.Height);
}

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record ColorVO(float R, float G, float B, float A)
{
    internal static ColorVO Of(Color color) => new(color.R, color.G, color.B, color.A);
}

/// <summary>The description of a page for native code. The button's properties are omitted if there is no button.</summary>
[JsonObject(ItemNullValueHandling = NullValueHandling.Ignore, NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record PageVO(
    string Url, RectVO WebviewRect, RectVO? ButtonRect, ColorVO? ButtonBgColor, ColorVO? ButtonTextColor, string? ButtonText, bool Visible);

/// <summary>The device's keys that close the page.</summary>
public readonly record struct KeyList(IReadOnlyList<string> Keys);
