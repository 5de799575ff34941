using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Can be shown as unavailable.</summary>
public interface IDesaturateHandler
{
    void DoDesaturation(bool desaturate);
}

/// <summary>Desaturates the graphic on the same object while enabled.</summary>
public sealed class DesaturateGraphic : UiBehaviour, IMaterialModifier, IDesaturateHandler
{
    const string DefaultDesaturateShaderName = "MC/UI/DesaturateUI";

    static readonly Dictionary<string, string> shaderMappingDictionary = new()
    {
        ["UI/Default"] = DefaultDesaturateShaderName,
        ["Text"] = DefaultDesaturateShaderName,
        ["MC/UIOverlay"] = "MC/UIOverlay_Desaturate",
    };

    /// <summary>Shared, so that graphics that are drawn in one batch still are when desaturated.</summary>
    static readonly Dictionary<Material, Material> materialToMaterialDictionary = [];

    public void DoDesaturation(bool desaturate)
    {
        Enabled = desaturate;
        Get<Graphic>()?.MarkDirty();
    }

    public Material Modify(Material material)
    {
        if (materialToMaterialDictionary.TryGetValue(material, out var grey))
            return grey;
        if (!shaderMappingDictionary.TryGetValue(material.Shader.Name, out string? shader))
        {
            CoreLogger.Warning(
                LoggerGame.Game_Ui,
                $"Couldn't find dedicated desaturated version of shader {material.Shader.Name}. Falling back to the default one.");
            shader = DefaultDesaturateShaderName;
        }

        grey = material.Clone();
        grey.Shader = Shaders.Find(shader) ?? throw new InvalidOperationException($"There is no shader '{shader}'.");
        if (grey.Has("_Color"))
            grey.SetColor("_Color", Color.White);
        return materialToMaterialDictionary[material] = grey;
    }

    [OnEngineStart]
    internal static void Reset() => materialToMaterialDictionary.Clear();
}

public static class GraphicExtensions
{
    public static void Desaturate(this Graphic graphic, bool desaturate)
    {
        var effect = graphic.Get<DesaturateGraphic>();
        if (effect is null && !desaturate)
            return;
        (effect ?? graphic.Owner.Add<DesaturateGraphic>()).DoDesaturation(desaturate);
    }

    /// <summary>Gives the graphic its own copy of its material.</summary>
    public static Material? CloneMaterial(this Graphic? graphic) => graphic is null ? null : graphic.Material = graphic.Material.Clone();
}
