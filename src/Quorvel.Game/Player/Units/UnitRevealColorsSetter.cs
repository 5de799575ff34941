using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Applies a hero's colours to the reveal screen.</summary>
public sealed class UnitRevealColorsSetter : Component
{
    [Authored] UnitRevealColorDefinitions colorDefinitions = null!;
    [Authored] List<Graphic> backgroundCurtains = [];

    /// <summary>The light behind the hero, and the ground it falls on.</summary>
    [Authored] Graphic backgroundLight = null!;
    [Authored] Graphic backgroundGround = null!;
    [Authored] List<Text> texts = [];
    [Authored] FlyingPieces missiles = null!;

    public void SetColors(UnitDefinition unit)
    {
        var colors = colorDefinitions.GetDefinitionForUnit(unit);
        foreach (var curtain in backgroundCurtains)
            curtain.Color = colors.BackgroundCurtainColor;
        backgroundLight.Color = colors.BackgroundGradientColorA;
        backgroundGround.Color = colors.BackgroundGradientColorB;
        missiles.Sprite = colors.Missile;
        foreach (var text in texts)
            text.Gradient = new(colors.TextGradientColorA, colors.TextGradientColorA, colors.TextGradientColorB, colors.TextGradientColorB);
    }
}
