using Quorvel.Application;
using Quorvel.Core;

namespace Quorvel.Debug;

/// <summary>An entry for each script that the server has reported, except for those that test the scripts themselves.</summary>
[DebugCategory(Scripts)]
public sealed class DebugCheatScenarioScriptsOptions : DebugCustomOptions<DebugCheatScenarioScriptsOptions>
{
    const string Scripts = "Scenario Scripts";

    public override bool OnLoaded()
    {
        Get<IMessageHubService>().Subscribe<ScenarioMessages.ScriptFilesReceivedMessage>(ShowScripts, this);
        return true;
    }

    void ShowScripts(ScenarioMessages.ScriptFilesReceivedMessage message) => DebugCustomHandler.Instance.SetAdditionalEntries(this,
    [
        .. from file in message.ScriptFiles
           where file != "test" && !file.StartsWith("tests/", StringComparison.Ordinal)
           orderby file
           select new DebugCustomEntryDefinition(file, Scripts, 0, () => DebugCheatScenarioOptions.ExecuteFile(file)),
    ]);
}
