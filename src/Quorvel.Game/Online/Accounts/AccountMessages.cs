using Quorvel.Core;

namespace Quorvel.Online;

/// <summary>What a server answers to the forms about an account. Whoever brings one publishes these; the forms only wait for them.</summary>
public static class AccountMessages
{
    /// <param name="Success">It is known whether an address may be changed now.</param>
    public sealed record EmailChangeStateReceived(bool Success) : IMessage;

    public sealed record EmailChanged(bool Success) : IMessage;

    public sealed record PasswordChanged(bool Success) : IMessage;

    public sealed record SignedUp(bool Success) : IMessage;
}
