using Quorvel.Core;

namespace Quorvel.Application;

public static class ScenarioMessages
{
    /// <summary>The scripts that a game server offers to play for developers.</summary>
    public sealed record ScriptFilesReceivedMessage(List<string> ScriptFiles) : IMessage;
}
