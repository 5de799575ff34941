namespace Quorvel.Debug;

/// <summary>Scripts that a game server runs to prepare a player's state. Without a server, they only restart the game.</summary>
[DebugCategory("Scenario")]
public sealed class DebugCheatScenarioOptions : DebugCustomOptions<DebugCheatScenarioOptions>
{
    [DebugEntry(sort: 1)]
    public void LoadScripts() => TellServer("scenario-builder-script-files");

    [DebugEntry("Run Test script", 2)]
    public void Test() => ExecuteFile("test");

    internal static void ExecuteFile(string fileName) =>
        TellServer("scenario-builder", DebugAccountSessionOptions.Instance.Relogin, ("fileName", fileName));
}
