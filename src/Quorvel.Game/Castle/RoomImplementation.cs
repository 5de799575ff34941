using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>What a room does when it is touched.</summary>
public abstract class RoomImplementation : Component
{
    /// <returns>True: the touch was for the room, and for nothing behind it.</returns>
    public abstract bool OnRoomInteraction(bool isLocked);
}
