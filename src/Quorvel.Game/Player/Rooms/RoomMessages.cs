using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Rooms;

public static class RoomMessages
{
    public sealed record RoomUpgradedMessage(string RoomDefinitionId) : IMessage;
}

/// <summary>For the castle, which may not be open when a room unlocks.</summary>
public sealed record RoomUnlockedMail(RoomDefinition RoomDefinition);
