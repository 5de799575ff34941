using System.Numerics;
using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Why a resource changed.</summary>
public enum ResourceUpdateSource
{
    Undefined = 0,
    CancelledProduction = 1,
    Production = 2,
    Cheat = 3,
    RevertedInvestment = 4,
    LootContainer = 5,
}

/// <summary>Where the icons of a gained resource start their flight to the counter.</summary>
/// <param name="Camera">The engine's camera that sees the position. If null, the position is in screen coordinates.</param>
public readonly record struct FlyingResourceOrigin(Vector3 Position, object? Camera = null);

public static class ResourceMessages
{
    /// <param name="Resource">The resource after the change.</param>
    /// <param name="ChangeAmount">What was actually added or subtracted.</param>
    public sealed record ResourceUpdatedMessage(
        ResourceVO Resource,
        long ChangeAmount,
        ResourceUpdateSource Source,
        FlyingResourceOrigin? Origin) : IMessage;

    public sealed record ResourceCapacityUpdatedMessage : IMessage;
}
