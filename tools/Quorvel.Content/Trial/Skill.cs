using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>How well somebody plays.</summary>
/// <param name="SecondsBetweenDecisions">Nobody taps all the time.</param>
/// <param name="SeesPairs">How often a pair that could merge is seen.</param>
/// <param name="SeesPlaces">How often a unit goes where it reaches most of the path; else it goes anywhere.</param>
/// <param name="SkipsLulls">How often the lull before a wave is turned into mana.</param>
/// <param name="TimesMagic">How often a spell waits for its moment; else it is cast when it gets tight.</param>
sealed record Skill(string Name, float SecondsBetweenDecisions, float SeesPairs, float SeesPlaces, float SkipsLulls, float TimesMagic)
{
    public static readonly Skill Beginner = new("beginner", 2.5f, 0.4f, 0.3f, 0.25f, 0.2f) { BuysLevels = false };
    public static readonly Skill Middling = new("middling", 1.25f, 0.7f, 0.7f, 0.6f, 0.7f);
    public static readonly Skill Skilled = new("skilled", 0.6f, 1, 1, 1, 1) { Calculates = true };

    public static readonly Skill[] All = [Beginner, Middling, Skilled];

    /// <summary>Weighs mana levels against more units.</summary>
    public bool BuysLevels { get; init; } = true;

    public bool RingsBell { get; init; } = true;

    /// <summary>Else only a full board makes him merge.</summary>
    public bool MergesEarly { get; init; } = true;

    /// <summary>Chooses merges and purchases by what they add, as who has played much feels it.</summary>
    public bool Calculates { get; init; }
}

/// <summary>Somebody who plays in a measured battle.</summary>
interface ITrialPlayer
{
    /// <summary>What he does in this tick, if anything.</summary>
    PlayerAction? Decide();
}
