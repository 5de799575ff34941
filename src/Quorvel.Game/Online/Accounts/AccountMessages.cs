using Quorvel.Core;

namespace Quorvel.Online;

/// <summary>The server's answers to the account forms, published by the connection to a server. The forms only listen.</summary>
public static class AccountMessages
{
    /// <param name="Success">Whether the address may be changed now.</param>
    public sealed record EmailChangeStateReceived(bool Success) : IMessage;

    public sealed record EmailChanged(bool Success) : IMessage;

    public sealed record PasswordChanged(bool Success) : IMessage;

    public sealed record SignedUp(bool Success) : IMessage;
}
