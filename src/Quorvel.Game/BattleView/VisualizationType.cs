using System.Globalization;

namespace Quorvel.BattleView;

/// <summary>The looks of a hero: what he is, and what he becomes.</summary>
public enum VisualizationType
{
    Default = 0,
    Ascended = 1,
    Ascended2 = 2,
}

public static class VisualizationTypeExtensions
{
    /// <summary>As templates call it.</summary>
    public static string ToName(this VisualizationType type) => type.ToString().ToLower(CultureInfo.InvariantCulture);
}
