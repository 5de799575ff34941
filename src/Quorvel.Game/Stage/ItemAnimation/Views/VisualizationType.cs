namespace Quorvel.ItemAnimation;

/// <summary>The looks of a hero: what he is, and what he becomes.</summary>
public enum VisualizationType
{
    Default = 0,
    Ascended = 1,
    Ascended2 = 2,
}

public static class VisualizationTypeExtensions
{
    // Heroes change in the middle of battles, where no text is made.
    static readonly string[] names = [.. Enum.GetNames<VisualizationType>().Select(name => name.ToLowerInvariant())];

    /// <summary>As templates call it.</summary>
    public static string ToName(this VisualizationType type) => names[(int)type];
}
