using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Rooms;

public interface IRoomsService
{
    int InitialRoomLevel { get; }

    void AddOrUpdateRoom(RoomDefinition definition, int level);

    /// <summary>Unlocks the rooms whose only requirement is a trophy amount above the old and up to the new one.</summary>
    void UnlockNewRoomsTrophyAmount(long oldTrophyAmount, long newTrophyAmount);

    /// <summary>Throws if the player doesn't have the room.</summary>
    RoomVO GetRoom(string definitionId);

    bool CanUpgradeRoom(RoomVO room);

    /// <summary>Upgrades immediately and for free: callers must check and pay the costs.</summary>
    void UpgradeRoom(RoomVO room);
}

public sealed class RoomsService(
    RoomsModel model,
    IGameDefinitionDataProvider definitions,
    IResourcesDataProvider resources,
    IMessageHubService messageHub,
    IMailBoxService mailBox) : IRoomsService
{
    public int InitialRoomLevel => 1;

    public void AddOrUpdateRoom(RoomDefinition definition, int level)
    {
        if (!model.RoomsByDefinitionId.TryGetValue(definition.DefinitionId, out var room))
        {
            model.RoomsByDefinitionId.Add(definition.DefinitionId, new(definition, level));
            return;
        }

        room.Level = level;
        messageHub.Publish(new RoomMessages.RoomUpgradedMessage(definition.DefinitionId));
    }

    public void UnlockNewRoomsTrophyAmount(long oldTrophyAmount, long newTrophyAmount)
    {
        bool isAnyNew = false;
        foreach (var definition in definitions.GetAll<RoomDefinition>())
        {
            if (definition.GetRoomLevel(InitialRoomLevel) is not { IsInstantUnlock: true } first
                || first.RequiredTrophyAmount <= oldTrophyAmount
                || first.RequiredTrophyAmount > newTrophyAmount)
                continue;

            model.RoomsByDefinitionId.TryAdd(definition.DefinitionId, new(definition, InitialRoomLevel));
            if (first.RequiredTrophyAmount <= 0)
                continue;
            mailBox.AddMail(new RoomUnlockedMail(definition));
            isAnyNew = true;
        }
        if (isAnyNew)
            messageHub.Publish(new RoomMessages.RoomUnlockedMessage());
    }

    public RoomVO GetRoom(string definitionId) => model.RoomsByDefinitionId[definitionId];

    public bool CanUpgradeRoom(RoomVO room) =>
        room.Definition.GetRoomLevel(room.Level + 1) is { } next
        && resources.GetResourceAmount(ResourceIds.Trophies) >= next.RequiredTrophyAmount
        && next.UpgradeCosts.All(cost => resources.GetResourceAmount(cost.DefinitionId) >= cost.Amount);

    public void UpgradeRoom(RoomVO room) => AddOrUpdateRoom(room.Definition, room.Level + 1);
}
