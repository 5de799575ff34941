using Quorvel.Engine;
using Quorvel.Garrison;
using Quorvel.Productions;

namespace Quorvel.Debug;

[DebugCategory("Garrison Cheats")]
public sealed class DebugGarrisonCheatOptions : DebugCustomOptions<DebugGarrisonCheatOptions>
{
    [DebugEntry("Collect Resources", 1)]
    public void CollectResources() => Get<IGarrisonService>().CollectProduction(origin: null);

    [DebugEntry("Log current running productions", 1)]
    public void LogCurrentProductions()
    {
        Diagnostics.Log("Active Productions:");
        foreach (var (slot, production) in Get<IProductionDataProvider>().GetProductionsForSource(GarrisonService.ProductionSourceId))
            Diagnostics.Log($"Garrison Production on Slot: {slot}: \n {production}");
    }
}
