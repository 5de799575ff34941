using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Colours a whole figure and lets it glow, as its clip says.</summary>
public sealed class CharacterRevealAnimationColorChange : Component
{
    static readonly int maskAmount = Material.Id("_MaskAmount");

    readonly List<SpriteRenderer> parts = [];

    [Authored] Color childrensColor = Color.White;
    [Authored] float glowIntensity;
    [Authored] Transform? rootTransform;

    protected override void OnUpdate(float dt) => ChangeColor();

    /// <summary>At once, for a figure that has just come.</summary>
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
