using Quorvel.Application;
using Quorvel.Engine;
using Quorvel.Performance;

namespace Quorvel.Tests.Performance;

public sealed class PerformanceTests
{
    [Theory]
    [InlineData("GameStatePerformance", "game_state_performance")]
    [InlineData("ABC", "a_b_c")]
    [InlineData("already_snake", "already_snake")]
    public void ToSnakeCase_separates_words_with_underscores(string name, string expected) =>
        Assert.Equal(expected, PerformanceTrackingService.ToSnakeCase(name));

    [Fact]
    public void New_measurement_replaces_the_running_one()
    {
        using var game = HeadlessHost.Start();
        using var service = new PerformanceTrackingService(new SceneObject("Coroutines").Add<CoroutineService>());
        service.TrackBattlePerformance(isLoading: false);
        game.Step(3);
        service.TrackBattlePerformance(isLoading: false);
        game.Step(3);
        Assert.True(service.IsPerformanceCoroutineRunning);
        game.Step(2);
        Assert.False(service.IsPerformanceCoroutineRunning);
        Assert.InRange(service.BusyShare, 0, 100);
    }
}
