namespace Quorvel.ItemAnimation;

/// <summary>A hero's looks, before and after ascending.</summary>
public enum VisualizationType
{
    Default = 0,
    Ascended = 1,
    Ascended2 = 2,
}

public static class VisualizationTypeExtensions
{
    // Cached, because heroes change their look during battles, which should not allocate.
    static readonly string[] names = [.. Enum.GetNames<VisualizationType>().Select(name => name.ToLowerInvariant())];

    /// <summary>The look's name in templates.</summary>
    public static string ToName(this VisualizationType type) => names[(int)type];
}
