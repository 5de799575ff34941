using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Alerts;

/// <summary>Alerts about what the player lacks, published by the feature that detects it.</summary>
public static class GameAlertMessages
{
    public sealed record MissingRequirementsInfo(IReadOnlyList<Requirement> MissingRequirements) : IMessage;

    public sealed record LockedFeature(string Feature, string Age, bool IsImplemented) : IMessage;

    /// <summary>Highlights the counter of the missing resource.</summary>
    public sealed record HighlightResource(string ResourceDefinitionId) : IMessage;
}
