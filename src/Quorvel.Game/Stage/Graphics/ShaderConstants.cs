using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Keywords and property ids shared between shaders.</summary>
public static class ShaderConstants
{
    public const string DarkenShaderKeyword = "_DARKEN";
    public const string DesaturateShaderKeyword = "_DESATURATE";
    public const string GlowShaderKeyword = "_GLOW";
    public const string AcquiredShaderKeyword = "_ACQUIRED";
    public const string LockedShaderKeyword = "_LOCKED";
    public const string WebGlShaderKeyword = "WEBGL";

    public static int ApplyDarkeningPropertyId { get; } = Material.Id("_ApplyDarkening");
    public static int ColorPropertyId { get; } = Material.Id("_Color");
    public static int GlowColorPropertyId { get; } = Material.Id("_GlowColor");
    public static int BaseColorPropertyId { get; } = Material.Id("_BaseColor");
}
