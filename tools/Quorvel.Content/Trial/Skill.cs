using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>How well a player plays.</summary>
/// <param name="SecondsBetweenDecisions">The average time between two decisions.</param>
/// <param name="SeesPairs">How often a pair that could merge is noticed.</param>
/// <param name="SeesPlaces">How often a unit is placed where it reaches most of the path, and not just anywhere.</param>
/// <param name="SkipsLulls">How often the pause before a wave is skipped in exchange for mana.</param>
/// <param name="TimesMagic">How often a spell is kept for its best moment, and not cast as soon as monsters get close.</param>
sealed record Skill(string Name, float SecondsBetweenDecisions, float SeesPairs, float SeesPlaces, float SkipsLulls, float TimesMagic)
{
    public static readonly Skill Beginner = new("beginner", 2.5f, 0.4f, 0.3f, 0.25f, 0.2f) { BuysLevels = false };
    public static readonly Skill Middling = new("middling", 1.25f, 0.7f, 0.7f, 0.6f, 0.7f);
    public static readonly Skill Skilled = new("skilled", 0.6f, 1, 1, 1, 1) { Calculates = true };

    public static readonly Skill[] All = [Beginner, Middling, Skilled];

    /// <summary>Whether mana levels are considered as an alternative to more units.</summary>
    public bool BuysLevels { get; init; } = true;

    public bool RingsBell { get; init; } = true;

    /// <summary>Otherwise, units are only merged on a full board.</summary>
    public bool MergesEarly { get; init; } = true;

    /// <summary>Whether merges and purchases are chosen by their gain, as experienced players do by intuition.</summary>
    public bool Calculates { get; init; }
}

/// <summary>A player in a measured battle.</summary>
interface ITrialPlayer
{
    /// <summary>The action in this tick; null for none.</summary>
    PlayerAction? Decide();
}
