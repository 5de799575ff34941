using Quorvel.Engine;

namespace Quorvel.InputRestrictions;

/// <summary>What counts as a touch of the board.</summary>
public static class InteractionHelper
{
    /// <summary>Unless exactly so many fingers touch the screen, and none of them began on the interface.</summary>
    public static bool ShouldIgnoreInput(IReadOnlyList<Finger> fingers, int count)
    {
        if (fingers.Count != count)
            return true;
        for (var i = 0; i < count; i++)
        {
            if (fingers[i].StartedOverGui || fingers[i].StartedOverWorldSpaceGui)
                return true;
        }

        return false;
    }
}
