namespace Quorvel.Data;

/// <summary>The places that show a badge when they hold something new.</summary>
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

/// <summary>One badge. It is replaced as a whole, never changed.</summary>
/// <param name="Updates">The number on the badge; 0 means nothing is new.</param>
/// <param name="Parameters">What is new, by id: units or tasks, for example.</param>
public sealed record StatusIndicatorVO(
    IndicatorContext Context,
    string Id,
    int Updates,
    DateTime LastSeen,
    IReadOnlyList<string>? Parameters)
{
    /// <summary>Stands for the whole place, not for one thing in it.</summary>
    public const string UnspecifiedId = "unspecified";
}
