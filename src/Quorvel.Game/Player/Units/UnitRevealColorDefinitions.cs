using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Units;

/// <summary>The colours of each hero's reveal.</summary>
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

        /// <summary>The sprite of the pieces that fly around the hero.</summary>
        [Authored] public Sprite? Missile { get; internal init; }
    }

    /// <summary>Deliberately clashing colours that make a missing definition obvious.</summary>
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
