using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>The shaders that a scene allows to be chosen by name.</summary>
public sealed class ShadersConfigAsset : ConfigAsset
{
    [Authored] public List<Shader> Shaders { get; private set; } = [];
}

/// <summary>Finds a shader for code that gets its name from a file or a server, and must not reach every one there is.</summary>
public sealed class ShadersProvider : Component
{
    static Dictionary<string, Shader> shaderDictionary = [];

    [Authored] ShadersConfigAsset shadersConfigAsset = null!;

    /// <returns>null: nobody has brought it along.</returns>
    public static Shader? GetShader(string name) => shaderDictionary.GetValueOrDefault(name);

    protected override void OnCreated() => shaderDictionary = shadersConfigAsset.Shaders.ToDictionary(shader => shader.Name);

    [OnEngineStart]
    internal static void Forget() => shaderDictionary = [];
}
