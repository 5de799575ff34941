using Quorvel.Core;

namespace Quorvel.Application;

/// <summary>A state of the game is being entered; its own code has not run yet.</summary>
/// <param name="StateName">The class without its namespace: loading hints are found by it.</param>
public sealed record EnteringStateMessage(string StateName) : IMessage;
