using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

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

    /// <summary>Colours that clash on purpose, so that a hero who is missing in the list is noticed.</summary>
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
