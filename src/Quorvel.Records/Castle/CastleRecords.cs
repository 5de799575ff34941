using Quorvel.Data;

namespace Quorvel.Records;

public sealed class KitchenStageDefinitionDto : NakamaDto
{
    public string? Id;
    public long TrophiesUnlock;
}

public sealed class GarrisonData : NakamaMessage
{
    public GarrisonProductionData? ProductionData;
    public List<string> UnitIds = [];
}

public sealed class GarrisonProductionData : NakamaMessage
{
    public TimeSpan ProductionTime;
    public List<GarrisonProductionInfo> Productions = [];
}

public sealed class GarrisonProductionInfo : NakamaMessage
{
    public PackedDto? Reward;
    public float GenerationRate;
    public float DropChance;
}

public sealed class ActiveProductionsDto : NakamaDto
{
    public string? Id;
    public List<ProductionDto> ActiveProductions = [];
}

public sealed class ProductionDto : NakamaDto
{
    public long Id;
    public string? SourceId;
    public int SourceSlotIndex;
    public DateTime StartedAt;
    public TimeSpan Duration;
}

public sealed class RoomDefinitionDto : NakamaDto
{
    public string? Id;
    public List<RoomLevelDto> Levels = [];
}

public sealed class RoomLevelDto : NakamaDto
{
    public int Level;
    public int RequiredTrophyAmount;
    public TimeSpan UpgradeDuration;
    public List<ResourceDto> UpgradeCosts = [];
    public List<GameDesignVariableDefinitionDto> Variables = [];
    public string? RoomAssetId;
    public string? AccessoriesAssetId;
}

public sealed class RoomDto : NakamaDto
{
    public string? DefinitionId;
    public int Level;
}

public sealed class CurrentRoomsDto : NakamaDto
{
    public List<RoomDto> Rooms = [];
}

public sealed class UpgradeRoomRequest : NakamaRequest
{
    public string? RoomDefinitionId;
}

public sealed class UpgradeRoomResponse : NakamaResponse
{
    public RoomDto? UpgradedRoom;
}
