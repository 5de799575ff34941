using Quorvel.Data;

namespace Quorvel.Records.Match;

/// <summary>The types of messages in a battle between players on two devices.</summary>
public enum NakamaMatchOpCodes
{
    None = 0,
    MatchStartTimestamp = 1,
    SpawnUnit = 2,
    MergeUnits = 3,
    ManaPowerUp = 4,
    PowerUpSelect = 5,
    CastSpell = 6,
}

public sealed class EntityId : NakamaMessage
{
    public int Value;
    public string? PlayerId;
}

public sealed class UnitPosition : NakamaMessage
{
    public int GridIndex;
    public int GridPositionX;
    public int GridPositionY;
}

public sealed class SpawnUnitRequest : NakamaRequest
{
    public string? UnitId;
    public uint ExecutionTick;
}

public sealed class MergeUnitsRequest : NakamaRequest
{
    public EntityId? StartUnitId;
    public UnitPosition? StartPosition;
    public EntityId? EndUnitId;
    public UnitPosition? EndPosition;
    public uint ExecutionTick;
}

public sealed class ManaPowerUpRequest : NakamaRequest
{
    public string? UnitId;
    public uint ExecutionTick;
}

public sealed class PlayerPowerUpInfo : NakamaMessage
{
    public string? PowerUpId;
    public int PlayerPowerUpTypeIndex;
}

public sealed class PowerUpSelectRequest : NakamaRequest
{
    public PlayerPowerUpInfo? PlayerPowerUpInfo;
    public uint WaveIndex;
    public uint ExecutionTick;
}

public sealed class CastSpellRequest : NakamaRequest
{
    public string? Id;
    public long Amount;
    public uint ExecutionTick;
}
