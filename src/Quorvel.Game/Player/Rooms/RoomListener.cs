using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.Rooms;

/// <summary>Unlocks rooms when the player's trophies reach a new maximum.</summary>
sealed class RoomListener(IMessageHubService messageHub, IRoomsService rooms, IMailBoxService mailBox, IGameDefinitionDataProvider definitions)
    : IInitializable, IDisposable
{
    sealed record RoomMailBox(string MailBoxId) : IMailBoxHandler;

    public void Initialize()
    {
        messageHub.Subscribe<LadderMessages.MaxProgressChangedMessage>(OnMaxProgressChanged, this);
        messageHub.Subscribe<GameStateMessages.MainGameStateEnteredMessage>(_ => OpenMailBoxes(), this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    /// <summary>
    /// Keeps the mails for the first visit to the castle. Not done earlier, because restoring the save sends mails for rooms that the player knows.
    /// </summary>
    void OpenMailBoxes()
    {
        foreach (var room in definitions.GetAll<RoomDefinition>())
            mailBox.RegisterMailBoxHandler<RoomUnlockedMail>(new RoomMailBox(room.DefinitionId));
    }

    void OnMaxProgressChanged(LadderMessages.MaxProgressChangedMessage message)
    {
        if (message.Ladder.DefinitionId == LadderIds.Arena)
            rooms.UnlockNewRoomsTrophyAmount(message.OldMaxProgress, message.NewMaxProgress);
    }
}
