using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Where somebody stands who speaks to the player.</summary>
public enum TutorialCharacterPosition
{
    BottomLeft,
    BottomRight,
    TopRight,
    TopLeft,
    TopLeftFromTop,
    CenterLeft,
}
