using Quorvel.Core;

namespace Quorvel.Application;

/// <summary>Published when the server has answered the start-up request; never published offline.</summary>
public sealed record StatupCompleteMessage : IMessage;
