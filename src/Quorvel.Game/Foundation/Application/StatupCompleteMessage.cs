using Quorvel.Core;

namespace Quorvel.Application;

/// <summary>A server has told all that it knows of the player. Nobody says so offline.</summary>
public sealed record StatupCompleteMessage : IMessage;
