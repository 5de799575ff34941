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
    public void Test() => TellServer("scenario-builder", DebugAccountSessionOptions.Instance.Relogin, ("fileName", "test"));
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
