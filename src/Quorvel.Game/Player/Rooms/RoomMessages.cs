using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Rooms;

public static class RoomMessages
{
    public sealed record RoomUpgradedMessage(string RoomDefinitionId) : IMessage;

    /// <summary>Trophies have opened a room. The castle finds what there is to show among its mails.</summary>
    public sealed record RoomUnlockedMessage : IMessage;
}

/// <summary>For the castle, which may not be open when a room unlocks.</summary>
public sealed record RoomUnlockedMail(RoomDefinition RoomDefinition);
