using Quorvel.Engine;

namespace Quorvel.SceneObjects;

public static class ColorHelper
{
    const int RgbLength = 7;

    /// <summary>Each component ranges from 0 to 255.</summary>
    public static Color ColorFromRGBA(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Parses "#RRGGBB" or "#RRGGBBAA". Anything else gives white.</summary>
    public static Color ColorFromHexString(string hexString)
    {
        _ = Color.TryParse(hexString, out var color);
        return color;
    }

    public static Color SetAlpha(Color color, float a) => color.WithAlpha(a);

    /// <summary>Wraps the message in a rich-text colour tag.</summary>
    public static string Colorize(string message, Color color) => $"<color={color.ToString()[..RgbLength]}>{message}</color>";
}

public static class GradientEffectExtensions
{
    /// <summary>Sets the same colour at both ends and keeps their transparency.</summary>
    public static void SetGradientColor(this GradientEffect gradient, Color color)
    {
        for (int i = 0; i < 2; i++)
            gradient.ColorKeys[i] = gradient.ColorKeys[i] with { Color = color };
        gradient.MarkDirty();
    }
}
