namespace Quorvel.Data;

/// <summary>Bounds that can be raised during the game.</summary>
public sealed class DynamicLimit(LimitType type, long max, long min)
{
    public LimitType Type { get; } = type;
    public long Max { get; set; } = max;
    public long Min { get; set; } = min;
}
