using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.VisualEffects;

/// <summary>
/// Passes the position of a sprite on its atlas page to the material of the graphic on the same object, so that a shader can compute coordinates
/// within the sprite. The material carries the values because vertices have only one set of UVs.
/// </summary>
public sealed class VFX_UiAtlasCoords : UiBehaviour, IMaterialModifier
{
    /// <summary>(start, length) of the sprite along each side of the page, from 0 to 1.</summary>
    public static readonly int XValuesId = Material.Id("_AtlasX"), YValuesId = Material.Id("_AtlasY");

    [Authored] Image? target;

    Sprite? lastSprite;
    Material? source, own;

    public void SetTarget(Image? image) => target = image;

    protected override void OnUpdate(float dt)
    {
        if (target.Alive()?.Sprite is not { } sprite || sprite == lastSprite)
            return;
        lastSprite = sprite;
        Get<Graphic>()?.MarkDirty();
    }

    public Material Modify(Material material)
    {
        if (lastSprite is not { } sprite)
            return material;
        if (own is null || source != material)
            (source, own) = (material, material.Clone());
        var uv = sprite.Uv;
        own.SetVector(XValuesId, new(uv.X, uv.Z - uv.X, 0, 0));
        own.SetVector(YValuesId, new(uv.Y, uv.W - uv.Y, 0, 0));
        return own;
    }
}
