using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Online;
using Quorvel.Simulation;

namespace Quorvel.Tests.Online;

public sealed class TrackingTests : IDisposable
{
    static readonly PlayerId own = new("own"), rival = new("rival");

    readonly HeadlessHost game = HeadlessHost.Start();
    readonly MessageHubService hub = new(new CoreMessageHubMainChannel());

    public void Dispose() => game.Dispose();

    [Fact]
    public void Unsent_events_are_kept_for_the_next_start()
    {
        Assert.Empty(TrackingRequestsHelper.GetRequests());
        Assert.Equal("[]", Prefs.GetText("TrackingRequests"));

        TrackingRequestsHelper.AddRequest("1", TrackingEventId.ShopError, "a");
        TrackingRequestsHelper.AddRequest("2", FeatureTrackingEventId.BattleStart, "b");
        TrackingRequestsHelper.DeleteRequest("1");
        TrackingRequestsHelper.DeleteRequest("7");

        var left = Assert.Single(TrackingRequestsHelper.GetRequests());
        Assert.Equal(("2", "battle-start", "b"), (left.RequestId, left.TrackingEventId.EventName, left.Payload));
        Prefs.Set("TrackingRequests", "[{");
        Assert.Empty(TrackingRequestsHelper.GetRequests());
    }

    sealed class Me : IPlayerProvider
    {
        public PlayerId GetOwnPlayerId() => own;
        public string? GetPlayerDisplayName() => null;
        public int GetPlayerPortraitId() => 0;
    }

    [Fact]
    public void Battle_data_is_kept_until_the_battle_restarts()
    {
        using var listener = new BattleTrackingListener(hub, new Me(), () => throw new InvalidOperationException("No battle runs."));
        listener.Initialize();

        hub.Publish(new BattleMessages.SurrenderMessage(1, rival));
        Assert.False(listener.Data.HasSurrendered);
        hub.Publish(new BattleMessages.SurrenderMessage(1, own));
        hub.Publish(new SimulationMessages.FrenzyModeToggledMessage(isActive: true));
        hub.Publish(new SimulationMessages.FrenzyModeToggledMessage(isActive: false));
        hub.Publish(new SimulationMessages.FrenzyModeKillMessage(rival, 5));
        Assert.Equal((true, 1, 0), (listener.Data.HasSurrendered, listener.Data.FrenzyModeEnteredCount, listener.Data.FrenzyModeWonCount));

        hub.Publish(new BattleMessages.RestartBattleMessage());
        Assert.Equal((false, 0), (listener.Data.HasSurrendered, listener.Data.FrenzyModeEnteredCount));
    }
}
