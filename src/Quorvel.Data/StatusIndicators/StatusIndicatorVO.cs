namespace Quorvel.Data;

/// <summary>The places that show a badge when they contain something new.</summary>
public enum IndicatorContext
{
    None = 0,
    Units = 1,
    QuestsDaily = 2,
    QuestsSeasonal = 3,
    QuestsCareer = 4,
    Support = 5,
    NewUnits = 6,
}

/// <summary>A badge. It is immutable, so changes replace it.</summary>
/// <param name="Updates">The number on the badge; 0 means nothing is new.</param>
/// <param name="Parameters">The IDs of what is new, such as units or tasks.</param>
public sealed record StatusIndicatorVO(
    IndicatorContext Context,
    string Id,
    int Updates,
    DateTime LastSeen,
    IReadOnlyList<string>? Parameters)
{
    /// <summary>The ID of a badge for the whole place, rather than for a single item in it.</summary>
    public const string UnspecifiedId = "unspecified";
}
