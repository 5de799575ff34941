using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>The shaders that may be looked up by name.</summary>
public sealed class ShadersConfigAsset : ConfigAsset
{
    [Authored] public List<Shader> Shaders { get; private set; } = [];
}

/// <summary>Looks up shaders by name. Limited to the listed ones, because names may come from files or a server.</summary>
public sealed class ShadersProvider : Component
{
    static Dictionary<string, Shader> shaderDictionary = [];

    [Authored] ShadersConfigAsset shadersConfigAsset = null!;

    /// <returns>null if the shader is not listed.</returns>
    public static Shader? GetShader(string name) => shaderDictionary.GetValueOrDefault(name);

    protected override void OnCreated() => shaderDictionary = shadersConfigAsset.Shaders.ToDictionary(shader => shader.Name);

    [OnEngineStart]
    internal static void Forget() => shaderDictionary = [];
}
