using Quorvel.Core;

namespace Quorvel.Application;

/// <summary>Published when a game state is entered, before its own code runs.</summary>
/// <param name="StateName">The state's class name without its namespace; selects the loading hints.</param>
public sealed record EnteringStateMessage(string StateName) : IMessage;
