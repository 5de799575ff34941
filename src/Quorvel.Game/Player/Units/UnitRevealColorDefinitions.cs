using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>In which colours each hero steps before the curtain.</summary>
public sealed class UnitRevealColorDefinitions : ConfigAsset
{
    [AuthoredType]
    public sealed class UnitRevealColorDefinition
    {
        [Authored] public string UnitId { get; internal init; } = "";
        [Authored] public Color TextGradientColorA { get; internal init; }
        [Authored] public Color TextGradientColorB { get; internal init; }
        [Authored] public Color BackgroundCurtainColor { get; internal init; }
        [Authored] public Color BackgroundGradientColorA { get; internal init; }
        [Authored] public Color BackgroundGradientColorB { get; internal init; }

        /// <summary>What he throws about him out of joy.</summary>
        [Authored] public Sprite? Missile { get; internal init; }
    }

    /// <summary>They clash on purpose: who is missing in the list must be seen.</summary>
    public static UnitRevealColorDefinition DefaultColorDefinition { get; } = new()
    {
        TextGradientColorA = new(1, 0, 1),
        TextGradientColorB = new(0, 1, 0),
        BackgroundCurtainColor = new(0, 0, 1),
        BackgroundGradientColorA = new(1, 235 / 255f, 4 / 255f),
        BackgroundGradientColorB = new(0, 1, 1),
    };

    [Authored] public List<UnitRevealColorDefinition> ColorDefinitions { get; private set; } = [];

    public UnitRevealColorDefinition GetDefinitionForUnit(UnitDefinition unit) => GetDefinitionForUnit(unit.UnitId);

    public UnitRevealColorDefinition GetDefinitionForUnit(string unitId)
    {
        if (ColorDefinitions.Find(colors => colors.UnitId == unitId) is { } known)
            return known;
        CoreLogger.Warning(LoggerGame.Game_Ui, $"Can't find reveal color definition for unit {unitId}");
        return DefaultColorDefinition;
    }
}

/// <summary>Dresses the stage for a hero.</summary>
public sealed class UnitRevealColorsSetter : Component
{
    [Authored] UnitRevealColorDefinitions colorDefinitions = null!;
    [Authored] List<Graphic> backgroundCurtains = [];

    /// <summary>The light behind the hero, and what it falls on.</summary>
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
