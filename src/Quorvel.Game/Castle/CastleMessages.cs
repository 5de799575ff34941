using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Castle;

public static class CastleMessages
{
    /// <summary>The castle has been loaded and is now visible.</summary>
    public sealed record CastleTurnedVisibleMessage : IMessage;

    public sealed record MoveCameraMessage(Transform Target, bool Animated) : IMessage;

    /// <summary>A garrison unit has been added, and its assets are loaded.</summary>
    public sealed record NewUnitAdded : IMessage;

    /// <summary>Lets a tutorial replay the entrance of the garrison units.</summary>
    public sealed record EnableGarrisonUnits : IMessage;

    public sealed record MonsterDied(SceneObject Monster) : IMessage;

    /// <summary>The player collects the resources from all piles.</summary>
    public sealed record ResourceCollectRequested : IMessage;

    public sealed record ResourceStorageFull : IMessage;
}
