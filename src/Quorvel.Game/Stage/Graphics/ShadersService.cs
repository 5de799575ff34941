using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Switches global shader keywords and keeps track of the enabled ones.</summary>
public static class ShadersService
{
    static readonly HashSet<string> activeKeywords = [];

    public static void Init() => Shaders.DisableKeyword(ShaderConstants.WebGlShaderKeyword);

    public static void EnableKeyword(string keyword)
    {
        if (activeKeywords.Add(keyword))
            Shaders.EnableKeyword(keyword);
    }

    public static void DisableKeyword(string keyword)
    {
        if (activeKeywords.Remove(keyword))
            Shaders.DisableKeyword(keyword);
    }

    /// <summary>Reverts <see cref="DisableAllActiveKeywords"/>.</summary>
    public static void EnableAllActiveKeywords()
    {
        foreach (string keyword in activeKeywords)
            Shaders.EnableKeyword(keyword);
    }

    public static void DisableAllActiveKeywords()
    {
        foreach (string keyword in activeKeywords)
            Shaders.DisableKeyword(keyword);
    }

    [OnEngineStart]
    internal static void Forget() => activeKeywords.Clear();
}
