using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Rooms;

public static class RoomMessages
{
    public sealed record RoomUpgradedMessage(string RoomDefinitionId) : IMessage;

    /// <summary>Trophies have unlocked one or more rooms. The castle gets the details from its <see cref="RoomUnlockedMail"/>s.</summary>
    public sealed record RoomUnlockedMessage : IMessage;
}

/// <summary>Tells the castle about a new room, even if it is not open at that time.</summary>
public sealed record RoomUnlockedMail(RoomDefinition RoomDefinition);
