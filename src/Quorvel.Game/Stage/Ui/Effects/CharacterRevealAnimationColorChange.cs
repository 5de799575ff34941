using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Tints a whole figure and makes it glow. Both values are animated by its clip.</summary>
public sealed class CharacterRevealAnimationColorChange : Component
{
    static readonly int maskAmount = Material.Id("_MaskAmount");

    readonly List<SpriteRenderer> parts = [];

    [Authored] Color childrensColor = Color.White;
    [Authored] float glowIntensity;
    [Authored] Transform? rootTransform;

    protected override void OnUpdate(float dt) => ChangeColor();

    /// <summary>Applies the values immediately, for a figure that has just been added.</summary>
    public void ChangeColor()
    {
        parts.Clear();
        (rootTransform ?? Transform).Owner.FindAll(parts);
        foreach (var part in parts)
        {
            part.Color = childrensColor;
            part.Material.SetFloat(maskAmount, glowIntensity);
        }
    }
}
