using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Castle;

public static class CastleMessages
{
    /// <summary>The player has the castle before him.</summary>
    public sealed record CastleTurnedVisibleMessage : IMessage;

    public sealed record MoveCameraMessage(Transform Target, bool Animated) : IMessage;

    /// <summary>A new guard has come, and his figure is loaded.</summary>
    public sealed record NewUnitAdded : IMessage;

    /// <summary>A tutorial lets the guards enter once more, with all honours.</summary>
    public sealed record EnableGarrisonUnits : IMessage;

    public sealed record MonsterDied(SceneObject Monster) : IMessage;

    /// <summary>The player takes what lies on the piles.</summary>
    public sealed record ResourceCollectRequested : IMessage;

    public sealed record ResourceStorageFull : IMessage;
}
