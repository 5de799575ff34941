using Quorvel.Core;

namespace Quorvel.Online;

/// <summary>Asks the player how to continue after a failed login.</summary>
public sealed record ShowLoginOptionsPopupMessage(string Description) : IMessage
{
    public bool ShowSupport { get; init; }
    public bool ShowSingleSingOn { get; init; }
    public bool ShowReset { get; init; }
    public bool ShowRecovery { get; init; }
}
