using Quorvel.Core;

namespace Quorvel.Online;

/// <summary>Nobody could be logged in: asks what the player wants to do about it.</summary>
public sealed record ShowLoginOptionsPopupMessage(string Description) : IMessage
{
    public bool ShowSupport { get; init; }
    public bool ShowSingleSingOn { get; init; }
    public bool ShowReset { get; init; }
    public bool ShowRecovery { get; init; }
}
