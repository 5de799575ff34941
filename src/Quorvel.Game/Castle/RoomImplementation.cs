using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>Handles taps on a room.</summary>
public abstract class RoomImplementation : Component
{
    /// <returns>True if the tap was handled, and must not be passed on.</returns>
    public abstract bool OnRoomInteraction(bool isLocked);
}
