using Nakama;
using Quorvel.Core;

namespace Quorvel.Online;

public enum LoggerNakama
{
    Nakama_Account = 0,
    Nakama_Gateway = 1,
    Nakama_Notification = 2,
    Nakama_Matchmaking = 3,
}

/// <param name="Session">Null after logging out.</param>
public sealed record NakamaAuthenticationChangedMessage(bool IsAuthenticated, ISession? Session) : IMessage;

public sealed record NakamaSocketChangedMessage(ISession Session, ISocket Socket, bool IsSocketOpen) : IMessage;
