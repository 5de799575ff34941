using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Bounds that can be raised during play.</summary>
public sealed class DynamicLimit(LimitType type, long max, long min)
{
    public LimitType Type { get; } = type;
    public long Max { get; set; } = max;
    public long Min { get; set; } = min;
}

/// <summary>The limits that the player has of his own. Only the limit services hold it.</summary>
public sealed class LimitModel
{
    public List<DynamicLimit> Limits { get; } = [];

    public DynamicLimit? GetLimitByType(LimitType type) => Limits.Find(limit => limit.Type == type);
}

public static class LimitMessages
{
    public sealed record LimitChangedMessage(DynamicLimit DynamicLimit) : IMessage;
}
