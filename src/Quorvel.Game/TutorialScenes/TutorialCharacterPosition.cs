using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>The screen position of a speaking character.</summary>
public enum TutorialCharacterPosition
{
    BottomLeft,
    BottomRight,
    TopRight,
    TopLeft,
    TopLeftFromTop,
    CenterLeft,
}
