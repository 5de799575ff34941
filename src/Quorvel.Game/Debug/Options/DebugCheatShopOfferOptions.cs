namespace Quorvel.Debug;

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
