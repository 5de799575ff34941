using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.Rooms;

/// <summary>Unlocks rooms when the player's trophies reach a new maximum.</summary>
sealed class RoomListener(IMessageHubService messageHub, IRoomsService rooms) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<LadderMessages.MaxProgressChangedMessage>(OnMaxProgressChanged, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnMaxProgressChanged(LadderMessages.MaxProgressChangedMessage message)
    {
        if (message.Ladder.DefinitionId == LadderIds.Arena)
            rooms.UnlockNewRoomsTrophyAmount(message.OldMaxProgress, message.NewMaxProgress);
    }
}
