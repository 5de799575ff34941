using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Ui;

namespace Quorvel.Debug;

/// <summary>Scripts that a game server runs to bring a player into some state. Without one they only start the game anew.</summary>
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

/// <summary>An entry for every script that the server has told of, except for those that test the scripts themselves.</summary>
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

[DebugCategory("Payment Cheat - Shop Offer")]
public sealed class DebugCheatShopOfferOptions : DebugCustomOptions<DebugCheatShopOfferOptions>
{
    [DebugEntry("Offer ID", 1)] public string OfferId { get; set; } = "";
    [DebugEntry("Active Seconds", 2)] public int DurationSeconds { get; set; }
    [DebugEntry("Purchase Limit", 3)] public int PurchaseLimit { get; set; }

    [DebugEntry("Activate", 4)]
    public void Activate() => TellServer("toggle-shop-offer",
        ("offer-id", OfferId), ("active", true), ("duration-seconds", DurationSeconds), ("purchase-limit", PurchaseLimit));

    [DebugEntry("Deactivate", 5)]
    public void Deactivate() => TellServer("toggle-shop-offer", ("offer-id", OfferId), ("active", false));
}

/// <summary>What the game server offers beyond that, as it told.</summary>
[DebugCategory("Server Cheats")]
public sealed class DebugServerCheatOptions : DebugCustomOptions<DebugServerCheatOptions>
{
    [DebugEntry("Open Server Cheats", 0)]
    public void ServerCheats() => Get<IUiService>().Open(new ServerCheatUiData(Get<CheatModel>().Cheats.Values));
}
