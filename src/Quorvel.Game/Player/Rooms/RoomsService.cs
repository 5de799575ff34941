using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Localization;

namespace Quorvel.Rooms;

public static class RoomMessages
{
    public sealed record RoomUpgradedMessage(string RoomDefinitionId) : IMessage;
}

/// <summary>For the castle, which may not be open when a room unlocks.</summary>
public sealed record RoomUnlockedMail(RoomDefinition RoomDefinition);

/// <summary>A room of the player's castle. There is none before it is unlocked.</summary>
public sealed class RoomVO(RoomDefinition definition, int level)
{
    public RoomDefinition Definition { get; } = definition;
    public string DefinitionId => Definition.DefinitionId;
    public int Level { get; set; } = level;

    public RoomLevelData? GetCurrentLevelData() => Definition.GetRoomLevel(Level);
}

public sealed class RoomsModel
{
    public Dictionary<string, RoomVO> RoomsByDefinitionId { get; } = [];
}

public interface IRoomsDataProvider
{
    RoomVO? GetRoom(RoomDefinition definition);
    bool IsRoomUnlocked(RoomDefinition definition);
    bool IsRoomUnlocked(string roomId);

    /// <summary>In the order in which they came.</summary>
    IReadOnlyCollection<RoomVO> GetRooms();
}

public sealed class RoomsDataProvider(RoomsModel model) : IRoomsDataProvider
{
    public RoomVO? GetRoom(RoomDefinition definition) => model.RoomsByDefinitionId.GetValueOrDefault(definition.DefinitionId);
    public bool IsRoomUnlocked(RoomDefinition definition) => IsRoomUnlocked(definition.DefinitionId);
    public bool IsRoomUnlocked(string roomId) => model.RoomsByDefinitionId.ContainsKey(roomId);
    public IReadOnlyCollection<RoomVO> GetRooms() => model.RoomsByDefinitionId.Values;
}

public interface IRoomsService
{
    int InitialRoomLevel { get; }

    void AddOrUpdateRoom(RoomDefinition definition, int level);

    /// <summary>Opens the rooms that cost nothing but these trophies.</summary>
    void UnlockNewRoomsTrophyAmount(long oldTrophyAmount, long newTrophyAmount);

    /// <summary>Fails for a room that the player does not have.</summary>
    RoomVO GetRoom(string definitionId);

    bool CanUpgradeRoom(RoomVO room);

    /// <summary>At once and for nothing: who asks has seen to the price.</summary>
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
        foreach (var definition in definitions.GetAll<RoomDefinition>())
        {
            if (definition.GetRoomLevel(InitialRoomLevel) is not { IsInstantUnlock: true } first
                || first.RequiredTrophyAmount <= oldTrophyAmount
                || first.RequiredTrophyAmount > newTrophyAmount)
                continue;

            model.RoomsByDefinitionId.TryAdd(definition.DefinitionId, new(definition, InitialRoomLevel));
            if (first.RequiredTrophyAmount > 0)
                mailBox.AddMail(new RoomUnlockedMail(definition));
        }
    }

    public RoomVO GetRoom(string definitionId) => model.RoomsByDefinitionId[definitionId];

    public bool CanUpgradeRoom(RoomVO room) =>
        room.Definition.GetRoomLevel(room.Level + 1) is { } next
        && resources.GetResourceAmount(ResourceIds.Trophies) >= next.RequiredTrophyAmount
        && next.UpgradeCosts.All(cost => resources.GetResourceAmount(cost.DefinitionId) >= cost.Amount);

    public void UpgradeRoom(RoomVO room) => AddOrUpdateRoom(room.Definition, room.Level + 1);
}

public static class RoomDefinitionExtension
{
    public static string GetLocalizedName(this RoomDefinition definition) =>
        Loca.GetText($"{LocaKeys.Features.Rooms.Names.NamesKey}.{definition.DefinitionId}");
    public static string GetLocalizedDescription(this RoomDefinition definition) =>
        Loca.GetText($"{LocaKeys.Features.Rooms.Descriptions.DescriptionsKey}.{definition.DefinitionId}");
    public static string GetLocalizedHeadline(this RoomDefinition definition) =>
        Loca.GetText($"{LocaKeys.Features.Rooms.Headline.HeadlineKey}.{definition.DefinitionId}");
}
