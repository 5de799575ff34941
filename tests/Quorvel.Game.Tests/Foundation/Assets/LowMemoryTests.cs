using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.GameStates;
using Quorvel.Start;

namespace Quorvel.Tests.Assets;

public sealed class LowMemoryTests : IDateTimeWrapper
{
    public DateTime UtcNow { get; private set; } = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void Low_memory_unloads_assets_only_in_the_menu_and_not_too_often()
    {
        using var game = HeadlessHost.Start();
        var hub = new MessageHubService(new CoreMessageHubMainChannel());
        var (assets, unloaded) = Calls.Of<IAssetLoader>();
        var (tracking, report) = Calls.Of<IErrorTrackingNetworkLogger>();
        var state = new GameStateChartModel { ActiveGameContextState = GameContext.Battle };
        using var service = new LowMemoryService(hub, assets, state, this, tracking);
        service.Initialize();
        int asked = 0;
        hub.Subscribe<ApplicationMessages.MemoryReductionRequestedMessage>(_ => asked++, this);

        App.RaiseLowMemory();
        Assert.Equal((1, 0), (asked, unloaded.All.Count));

        state.ActiveGameContextState = GameContext.MainMenu;
        UtcNow += TimeSpan.FromSeconds(10);
        hub.Publish(new ApplicationMessages.SimulatedLowMemoryWarningMessage());
        Assert.Equal((1, 0), (asked, unloaded.All.Count));

        UtcNow += TimeSpan.FromSeconds(21);
        report.All.Clear();
        hub.Publish(new ApplicationMessages.SimulatedLowMemoryWarningMessage());
        Assert.Equal((2, 1), (asked, unloaded.All.Count));
        Assert.Contains(report.All, c => c.Arguments[0] is "Low mem warning: count in Session: 2");
    }
}
