using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Alerts;

/// <summary>What the player lacks, said by the feature that noticed it.</summary>
public static class GameAlertMessages
{
    public sealed record MissingRequirementsInfo(IReadOnlyList<Requirement> MissingRequirements) : IMessage;

    public sealed record LockedFeature(string Feature, string Age, bool IsImplemented) : IMessage;

    /// <summary>Draws the eye to the counter of what is missing.</summary>
    public sealed record HighlightResource(string ResourceDefinitionId) : IMessage;
}
